/** Accepts one pointer down and one pointer up in turn. A press may be reported twice, by the host and by a forwarder. */
export class PressLatch {
  private m_isDownOnce = false;
  private m_isUpOnce = false;

  /** Returns false for a down that repeats the previous one. */
  AcceptDown(): boolean {
    if (this.m_isDownOnce) return false;
    this.m_isDownOnce = true;
    this.m_isUpOnce = false;
    return true;
  }

  /** Returns false for an up that repeats the previous one. */
  AcceptUp(): boolean {
    if (this.m_isUpOnce) return false;
    this.m_isUpOnce = true;
    this.m_isDownOnce = false;
    return true;
  }

  /** Forgets a press that was cancelled, whose up will never come. */
  Reset(): void {
    this.m_isDownOnce = false;
    this.m_isUpOnce = false;
  }
}
