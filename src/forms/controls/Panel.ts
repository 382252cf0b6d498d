import type { KeyEvent } from '../../pyxclientfx/core/input/KeyEvent';
import { VerticalScrollView } from '../../pyxclientfx/views/scrolling/VerticalScrollView';
import type { ScriptEntry } from '../definitions';
import type { FormBuilderApi } from '../FormBuilderApi';
import type { FlowFields, PlacedView } from '../layout/layoutTypes';
import { parentControlClass } from './controlClasses';
import { isEditingText } from './presses';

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

  /** In a text control, the keys that would scroll the panel move the caret. */
  override OnKeyDown(event: KeyEvent): boolean {
    return !isEditingText() && super.OnKeyDown(event);
  }
}
