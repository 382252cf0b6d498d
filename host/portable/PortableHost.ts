/*
 * Sets up a browser host for one of three platforms and publishes the globals through which the
 * scripts reach it. The constructor adjusts the host's settings and gathers the classes that the
 * scripts may look up by name. After that, `defineGlobals` opens the window, puts the object model
 * on `globalThis` and redirects the host's calls to `Reports`. The map of regions is shared: it
 * serves the compatibility context and the reports alike, so both see the same live regions.
 */
import { callScripts, leadCallsTo } from '../bridge/scripts';
import type { Host } from '../createHost';
import type { ConfiguredUi } from '../ui/ConfiguredUi';
import { PortableUiFragment } from '../views/PortableUiFragment';
import { PortableUiViewGroup } from '../views/PortableUiViewGroup';
import { ActiveContext } from './ActiveContext';
import { CompatContext } from './CompatContext';
import { commonClasses } from './classes/commonClasses';
import { iosClasses } from './classes/iosClasses';
import { type ClassTable, OwnClasses } from './classes/OwnClasses';
import { universalDrawings } from './classes/universalDrawings';
import { windowsClasses } from './classes/windowsClasses';
import type { PortablePlatform } from './platforms';
import type { RegionHost } from './RegionHost';
import { MouseButton, Reports, Source } from './Reports';
import { compatClasses, regionClasses } from './regionClasses';
import { NativeRegion } from './regions/NativeRegion';
import { ScriptHost } from './ScriptHost';
import { serveDesktop } from './serveDesktop';
import { serveFormFiles } from './serveFormFiles';

const DESKTOP = 3;
/** The object model measures in layout units only. */
const DENSITY = 1;

const NO_CLASSES: ClassTable = { services: {}, views: {} };

/** Turns the browser host into one for iOS or Windows, which offers the portable object model over its native views. */
export class PortableHost implements RegionHost {
  readonly regions = new Map<number, NativeRegion>();
  readonly ownClasses: OwnClasses;

  constructor(
    readonly host: Host,
    readonly platform: PortablePlatform,
    ui: ConfiguredUi,
  ) {
    host.screen.density = DENSITY;
    // Both Windows platforms count as desktops made for a mouse; iOS keeps the idiom that the host
    // already has.
    if (platform !== 'ios') {
      host.screen.idiom = DESKTOP;
      host.input.isMadeForMouse = true;
      host.stores.setState('VantrelIsPhone', false);
      serveDesktop(host, ui);
    }
    // Of the two Windows platforms, only the desktop one takes these two input settings.
    if (platform === 'windows') {
      host.input.leavesHiddenViews = true;
      host.viewing.pointers.givenUp.subscribe(() => host.input.handOver());
    }
    serveFormFiles(host);
    // Picks one function by platform and calls only that one; the universal platform adds no
    // classes of its own.
    const classes = { ios: iosClasses, windows: windowsClasses, 'universal-windows': () => NO_CLASSES }[platform](host);
    // The platform's classes are spread last, so they replace common ones of the same name.
    this.ownClasses = new OwnClasses(this, {
      services: { ...commonClasses.services, ...classes.services },
      views: { ...commonClasses.views, ...classes.views },
    });
  }

  /** Defines what the scripts expect of such a host. Then `Initialize` of the binding, and the scripts, can run. */
  defineGlobals(): void {
    // The same script host goes to the scripts and to `Reports`, so a message handler that the
    // scripts set on it is the one that incoming messages reach.
    const scriptHost = new ScriptHost(this.host.bridge);
    // One context is made here and handed out on each request, so its callbacks and window are
    // shared by all who ask for it.
    const context = new ActiveContext(this.host, this.#openWindow());
    // The two conditional entries at the end spread `false` on other platforms, which adds no key
    // at all, so scripts that test for these globals find them absent.
    Object.assign(globalThis, this.ownClasses.functions, {
      VantrelApi: {
        VaPortableUi: {
          Environment: { GetEnvironment: () => ({ GetActiveContext: () => context }) },
          InputPointer: { Source, MouseButton },
          ...regionClasses(this),
        },
        PyxClientFx: {
          PortableUi: {
            ScriptHost: { Create: () => scriptHost, Register() {} },
            CompatContext: new CompatContext(this),
            ...compatClasses(this),
          },
        },
      },
      ...(this.platform === 'windows' && { PYXCLIENTFXJS_WPF_PLATFORM: true }),
      ...(this.platform === 'universal-windows' && { YarrowUiPortableUi: universalDrawings(this) }),
    });
    leadCallsTo(new Reports(this.regions, scriptHost));
  }

  /** Views of all screens are in this region. */
  #openWindow(): NativeRegion {
    const screen = new PortableUiFragment(this.host, -1);
    screen.fillWindow();
    this.host.defaultScreen = screen;
    // The size goes out through the clock, not during this call, because the scripts run only
    // after `defineGlobals`. It is read inside the callback, so a change in between is included.
    this.host.clock.schedule(0, () => {
      const { width, height } = this.host.screen;
      callScripts('__setPyxClientFxJsPlatformContextDimensions', width, height);
    });
    const region = new NativeRegion(this, PortableUiViewGroup);
    // The region's native view is the root in the screen's container.
    screen.container.addChild(region.native);
    return region;
  }
}
