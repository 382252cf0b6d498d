import { Borders } from '../../pyxclientfx/core/enums';
import type { View } from '../../pyxclientfx/views/View';
import type { DataRecord, ScriptEntry, Style } from '../definitions';
import type { FormBuilderApi } from '../FormBuilderApi';
import type { PlacedView } from '../layout/layoutTypes';
import { memberOf } from '../values';
import { controlsIn, type FormControlMembers, type FormControlType } from './FormControl';

// Each form control derives from another widget of the framework, so what the controls share is added by mixins.

// biome-ignore lint/suspicious/noExplicitAny: TypeScript requires this signature of a mixin's base
export type ClassOf<Instance> = new (...args: any[]) => Instance;

const INVALID_BORDER = { color: 0xee0000ff, width: 1 };

export const READ_ONLY_BACKGROUND = 0xeef0f3ff;

/** Returns the name of the member of a row's record that a binding refers to. */
export function rowPropertyOf(binding: string): string {
  return binding.split('.')[1] ?? binding;
}

/** Makes a widget a form control whose operations do nothing. */
export function formControlClass<Base extends ClassOf<View>, Type extends FormControlType>(base: Base, type: Type) {
  return class extends base implements FormControlMembers {
    readonly formControlType = type;
    m_builder: FormBuilderApi | null = null;
    id?: string;
    Binding?: string;
    containerBinding?: string;
    containerRecord?: DataRecord;

    Style?: Style;
    absoluteWidth?: number;
    IsPercent?: boolean;
    Width?: number;
    LeftPosition?: number;
    elementToLeft?: PlacedView | null;
    rowNumber?: number;

    Clear(): void {}

    SetReadOnly(_readOnly?: unknown): void {}

    FreezeChanges(): void {}

    UnfreezeChanges(): void {}

    SetValid(_valid: boolean): void {}

    SubmitChanges(_value?: unknown): void {}

    override OnDestroy(): void {
      super.OnDestroy();
      this.m_builder = null;
    }

    _RunScripts(entries: readonly ScriptEntry[] | undefined, rowPosition?: number): void {
      for (const { Script } of entries ?? []) this.m_builder?.ExecuteScript(Script, rowPosition);
    }
  };
}

/** Makes a container a form control that passes its operations on to its children. */
export function parentControlClass<Base extends ClassOf<View>, Type extends FormControlType>(base: Base, type: Type) {
  return class extends formControlClass(base, type) {
    override Clear(): void {
      for (const control of controlsIn(this)) control.Clear();
    }

    override SetReadOnly(readOnly?: unknown): void {
      for (const control of controlsIn(this)) control.SetReadOnly(readOnly);
    }

    override FreezeChanges(): void {
      for (const control of controlsIn(this)) control.FreezeChanges();
    }

    override UnfreezeChanges(): void {
      for (const control of controlsIn(this)) control.UnfreezeChanges();
    }

    override SubmitChanges(): void {
      for (const control of controlsIn(this)) control.SubmitChanges();
    }
  };
}

/** Makes a widget a form control that sends its value, can be frozen, and has a red border while it is invalid. */
export function inputControlClass<Base extends ClassOf<View>, Type extends FormControlType>(base: Base, type: Type) {
  return class extends formControlClass(base, type) {
    ChangeEvents: ScriptEntry[] = [];
    m_changesFrozen = true;
    m_valid = true;
    private _oldBorderColor = 0;
    private _oldBorderWidth = 0;
    private m_oldBorderSides: Borders = Borders.All;

    override FreezeChanges(): void {
      this.m_changesFrozen = true;
    }

    override UnfreezeChanges(): void {
      this.m_changesFrozen = false;
    }

    override SetValid(valid: boolean): void {
      if (valid === this.m_valid) return;
      this.m_valid = valid;
      if (valid) {
        this.SetBorderColor(this._oldBorderColor);
        this.SetBorderWidth(this._oldBorderWidth, this.m_oldBorderSides);
        return;
      }
      this._oldBorderColor = this.GetBorderColor();
      this._oldBorderWidth = this.GetBorderWidth();
      this.m_oldBorderSides = this.m_borderWidthMask;
      this._ShowInvalidBorder();
    }

    _ShowInvalidBorder(): void {
      this.SetBorderColor(INVALID_BORDER.color);
      this.SetBorderWidth(INVALID_BORDER.width);
    }

    /** Does nothing for an unbound control. */
    _SendValue(value: unknown, binding = this.Binding): void {
      if (!binding) return;
      // The form data does not always hold a list's records, and a reused row is filled from its record.
      if (this.containerRecord) this.containerRecord[rowPropertyOf(binding)] = value;
      this.m_builder?.SendChangeRequest(binding, value, this.id);
    }

    /** Returns the value that was last delivered or sent for a binding. */
    _GetStoredValue(binding: string): unknown {
      if (this.containerRecord) return memberOf(this.containerRecord, rowPropertyOf(binding));
      return this.m_builder?.GetBoundValue(binding, this.id);
    }
  };
}
