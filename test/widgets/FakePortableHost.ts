/** An object of the fake model. A name that it lacks is an operation that only records its arguments. */
// biome-ignore lint/suspicious/noExplicitAny: tests reach operations and callback slots by name
export type FakeObject = Record<string, any>;

/** Callback slots and links are values, not operations. */
const SLOT = /^(On[A-Z]|Obtain|Configure|Handle|[^A-Z])/;

/** The fake has no layout: every region lies at the origin, and has this size unless it was given one. */
const SIZE = 100;

/** A small portable UI object model: a tree of regions that remember what they were told, and a timer. */
export class FakePortableHost {
  /** The regions that have not been disposed. */
  readonly regions = new Set<FakeObject>();
  readonly errors: unknown[] = [];
  readonly mainWindow = this._CreateObject('Region', this._RegionMembers());
  readonly services = this._CreateObject('CompatContext', { GetDeviceIdiom: () => 2, IsAndroidPlatform: () => false });
  readonly scriptHost = this._CreateObject('ScriptHost', {
    ExecutePyxClientFxPluginAction: () => '{"responseType":0}',
  });
  readonly context = this._CreateObject('Context', {
    GetMainWindow: () => this.mainWindow,
    LogError: (_namespace: string, message: unknown) => this.errors.push(message),
    RequestDispatchQueueCallback: (delay: number) => setTimeout(() => this.context.OnDispatchQueueCallback?.(), delay),
  });

  /** The root namespace, as the host defines it before any script runs. */
  readonly VantrelApi: FakeObject = {
    VaPortableUi: this._WithClasses({
      Environment: { GetEnvironment: () => ({ GetActiveContext: () => this.context }) },
      InputPointer: { Source: { Touch: 'touch' }, MouseButton: { Left: 0 } },
    }),
    PyxClientFx: {
      PortableUi: this._WithClasses({
        CompatContext: this.services,
        ScriptHost: this._CreateObject('ScriptHostClass', { Create: () => this.scriptHost }),
      }),
    },
  };

  /** Any other name in the namespace is a class of regions or of delegates. */
  private _WithClasses(namespace: FakeObject): FakeObject {
    return new Proxy(namespace, {
      get: (target, name: string) => {
        const create = name.endsWith('Delegate')
          ? (region: FakeObject) => this._CreateDelegate(name, region)
          : () => this._CreateRegion(name);
        return target[name] ?? { [name === 'FormattedTextBlock' ? `Create${name}` : 'Create']: create };
      },
    });
  }

  private _CreateRegion(kind: string): FakeObject {
    const region = this._CreateObject(kind, this._RegionMembers());
    this.regions.add(region);
    return region;
  }

  private _RegionMembers(): FakeObject {
    const { regions } = this;
    const parts = new Map<string, FakeObject>();
    const part = (kind: string) => () => {
      if (!parts.has(kind)) parts.set(kind, this._CreateObject(kind, this._RegionMembers()));
      return parts.get(kind);
    };
    return {
      children: [],
      buttons: [],
      isVisible: true,
      GetBounds: () => ({ left: 0, top: 0, right: SIZE, bottom: SIZE }),
      GetSystemControl: part('control'),
      GetViewportHost: part('viewport'),
      GetDrawer: part('drawer'),
      GetContent: part('content'),
      AppendChild(child: FakeObject) {
        this.children.push(child);
      },
      RemoveChild(child: FakeObject) {
        this.children = this.children.filter((other: FakeObject) => other !== child);
      },
      Show() {
        this.isVisible = true;
      },
      Hide() {
        this.isVisible = false;
      },
      IsVisible() {
        return this.isVisible;
      },
      /** An iOS host adds this to its native scroll views. */
      flashScrollIndicators() {},
      AddButton(text: string) {
        return this.buttons.push(text) - 1;
      },
      Dispose() {
        regions.delete(this);
        this.isDisposed = true;
      },
    };
  }

  private _CreateDelegate(kind: string, region: FakeObject): FakeObject {
    return this._CreateObject(kind, {
      GetRegion: () => region,
      AppendToParent: (parent: FakeObject) => parent.GetRegion().AppendChild(region),
      RemoveFromParent: (parent: FakeObject) => parent.GetRegion().RemoveChild(region),
      GetLeftPosition: () => 0,
      GetTopPosition: () => 0,
      GetText() {
        return this.last.SetText?.[0] ?? '';
      },
      GetWidth() {
        return this.last.SetFixedWidth?.[0] ?? SIZE;
      },
      GetHeight() {
        return this.last.SetFixedHeight?.[0] ?? SIZE;
      },
      Dispose() {
        this.isDisposed = true;
      },
    });
  }

  /** `last` has each operation's latest arguments. A getter returns what its setter got. Use after disposal throws. */
  private _CreateObject(kind: string, members: FakeObject): FakeObject {
    return new Proxy({ kind, last: {}, ...members } as FakeObject, {
      get(target, name, self) {
        if (typeof name !== 'string' || SLOT.test(name)) {
          return Reflect.get(target, name);
        }
        return (...args: unknown[]) => {
          if (target.isDisposed) throw new Error(`${name} was called on a disposed ${kind}`);
          target.last[name] = args;
          if (target[name]) return target[name].apply(self, args);
          return name.startsWith('Get') ? target.last[name.replace('Get', 'Set')]?.[0] : undefined;
        };
      },
    });
  }
}

/** Returns the delegates of the labels under a region. */
export function labelsIn(region: FakeObject): FakeObject[] {
  const panes = region.kind === 'CompatConfigurableUiLayoutView' ? [region.GetContent()] : [];
  const own = region.kind === 'TextBlock' ? [region.GetDelegate()] : [];
  return [...own, ...[...panes, ...region.children].flatMap(labelsIn)];
}
