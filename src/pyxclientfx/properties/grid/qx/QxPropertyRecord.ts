import type { PropertyRecord } from '../../PropertyRecord';
import { QxPropertyDescription, type QxPropertyInfo } from './QxPropertyDescription';

/** Property values by property name. */
export type QxInstance = Record<string, unknown>;

/** A read-only record whose value is stored in the caller's instance object. */
export class QxPropertyRecord implements PropertyRecord {
  readonly Unit = '';
  readonly IsReadonly = true;
  readonly Property: QxPropertyDescription;

  constructor(
    private readonly m_property: QxPropertyInfo,
    private readonly m_instance: QxInstance | null | undefined,
  ) {
    this.Property = new QxPropertyDescription(m_property);
  }

  /** Null if the instance lacks the property; writing then does nothing. */
  get Value(): unknown {
    const instance = this._FindInstance();
    return instance ? instance[this.m_property.Name] : null;
  }

  set Value(value: unknown) {
    const instance = this._FindInstance();
    if (instance) instance[this.m_property.Name] = value;
  }

  get Description(): string | undefined {
    return this.m_property.Description;
  }

  private _FindInstance(): QxInstance | null {
    return this.m_instance && Object.hasOwn(this.m_instance, this.m_property.Name) ? this.m_instance : null;
  }
}
