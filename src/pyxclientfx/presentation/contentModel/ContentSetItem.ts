import type { QxInstanceKey } from '../keys/QxInstanceKey';

/** The values of one element. */
export class ContentSetItem {
  constructor(
    private readonly m_className: string,
    private readonly m_key: QxInstanceKey,
    private readonly m_imageId: string | undefined,
    private readonly m_values: Record<string, unknown>,
    private readonly m_displayValues: Record<string, string>,
  ) {}

  get ClassName(): string {
    return this.m_className;
  }

  /** A plain record whose ids are numbers or texts, as the host sent them. */
  get Key(): QxInstanceKey {
    return this.m_key;
  }

  get ImageId(): string | undefined {
    return this.m_imageId;
  }

  /** By field name. */
  get Values(): Record<string, unknown> {
    return this.m_values;
  }

  /** The values as they are shown, by field name. */
  get DisplayValues(): Record<string, string> {
    return this.m_displayValues;
  }
}
