/** Tells work under way that its result is no longer wanted. A cancelled token stays cancelled. */
export class CancellationToken {
  private m_isCancelled = false;

  Cancel(): void {
    this.m_isCancelled = true;
  }

  IsCancelled(): boolean {
    return this.m_isCancelled;
  }
}
