import { VerticalScrollView } from '../../pyxclientfx/views/scrolling/VerticalScrollView';
import type { ViewDescription } from '../../pyxclientfx/views/ViewDescription';
import type { ScriptEntry } from '../definitions';
import type { FormBuilderApi } from '../FormBuilderApi';
import type { FlowFields, PlacedView } from '../layout/layoutTypes';
import { parentControlClass } from './controlClasses';

/** A scrolling container that holds a form or a part of it. */
export class Panel extends parentControlClass(VerticalScrollView, 'Panel') implements FlowFields {
  LoadEvents: ScriptEntry[] = [];
  UnloadEvents: ScriptEntry[] = [];
  /** The definition's binding. A panel shows no data of its own. */
  binding?: string;

  IsFlow?: boolean;
  ContentPadding?: number;
  ContentSpacing?: number;
  leftElement?: PlacedView | null;
  topElement?: PlacedView | null;
  needsScrollPadding?: boolean;

  constructor(builder: FormBuilderApi) {
    super();
    this.m_builder = builder;
  }

  /** Runs the panel's own load scripts. A nested panel runs its own only when a script shows it. */
  OnLoad(): void {
    this._RunScripts(this.LoadEvents);
  }

  OnUnload(): void {
    this._RunScripts(this.UnloadEvents);
  }

  /** A press on a panel only closes the soft keyboard, which does not make it a button. */
  override _Describe(): ViewDescription {
    return { ...super._Describe(), role: undefined };
  }
}
