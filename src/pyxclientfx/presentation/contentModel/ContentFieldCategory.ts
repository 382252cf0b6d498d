/** The heading under which some fields are shown. */
export class ContentFieldCategory {
  constructor(
    readonly m_name: string,
    private readonly m_label: string,
    private readonly m_priority: number,
    private readonly m_expand: boolean,
  ) {}

  get Name(): string {
    return this.m_name;
  }

  get Label(): string {
    return this.m_label;
  }

  /** Categories with a higher priority come first. */
  get Priority(): number {
    return this.m_priority;
  }

  /** Whether the category starts expanded. */
  get Expand(): boolean {
    return this.m_expand;
  }
}
