/** Wraps a text at blanks to lines of a maximum length. A word that is longer than a line is cut. */
export class LineSplitter {
  private readonly m_lines: string[] = [];
  private m_currentLine = '';

  constructor(
    text: string,
    private readonly m_maxCharactersPerLine: number,
  ) {
    for (const word of text.match(/\S+/g) ?? []) this._AddWord(word);
    this._StoreCurrentLineAndAdvance();
  }

  Lines(): string[] {
    return this.m_lines;
  }

  private _AddWord(word: string): void {
    const fitsOnAnyLine = word.length <= this.m_maxCharactersPerLine;
    if (fitsOnAnyLine && word.length > this._AvailableSpace()) this._StoreCurrentLineAndAdvance();
    let rest = word;
    // A limit below 1 leaves words whole instead of never ending.
    while (rest.length > this._AvailableSpace() && this.m_maxCharactersPerLine >= 1) {
      const room = this._AvailableSpace();
      this._Append(rest.slice(0, room));
      this._StoreCurrentLineAndAdvance();
      rest = rest.slice(room);
    }
    this._Append(rest);
  }

  /** The number of characters that fit on the current line after the joining blank. */
  private _AvailableSpace(): number {
    const used = this.m_currentLine ? this.m_currentLine.length + 1 : 0;
    return Math.max(0, this.m_maxCharactersPerLine - used);
  }

  private _Append(piece: string): void {
    this.m_currentLine += this.m_currentLine && piece ? ` ${piece}` : piece;
  }

  private _StoreCurrentLineAndAdvance(): void {
    if (this.m_currentLine) this.m_lines.push(this.m_currentLine);
    this.m_currentLine = '';
  }
}
