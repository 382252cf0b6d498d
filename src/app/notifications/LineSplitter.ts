/** Wraps a text at blanks to lines of a maximum length. A word that is longer than a line is cut. */
export class LineSplitter {
  private readonly m_lines: string[] = [];
  private m_currentLine = '';

  constructor(
    private readonly m_text: string,
    private readonly m_maxCharactersPerLine: number,
  ) {
    this._SplitLines();
  }

  Lines(): string[] {
    return this.m_lines;
  }

  private _SplitLines(): void {
    for (const word of this.m_text.match(/\S+/g) ?? []) this._AddWord(word);
    this._StoreCurrentLineAndAdvance();
  }

  private _AddWord(word: string): void {
    if (this._WordFitsOnAnyLine(word) && !this._WordFitsOnCurrentLine(word)) this._StoreCurrentLineAndAdvance();
    let rest = word;
    // A limit below 1 leaves words whole instead of never ending.
    while (!this._WordFitsOnCurrentLine(rest) && this.m_maxCharactersPerLine >= 1) {
      const room = this._AvailableSpace();
      this._Append(rest.slice(0, room));
      this._StoreCurrentLineAndAdvance();
      rest = rest.slice(room);
    }
    this._Append(rest);
  }

  private _WordFitsOnAnyLine(word: string): boolean {
    return word.length <= this.m_maxCharactersPerLine;
  }

  private _WordFitsOnCurrentLine(word: string): boolean {
    return word.length <= this._AvailableSpace();
  }

  private _AtStartOfCurrentLine(): boolean {
    return this.m_currentLine === '';
  }

  /** The number of characters that fit on the current line after the joining blank. */
  private _AvailableSpace(): number {
    const used = this._AtStartOfCurrentLine() ? 0 : this.m_currentLine.length + 1;
    return Math.max(0, this.m_maxCharactersPerLine - used);
  }

  private _Append(piece: string): void {
    this.m_currentLine += !this._AtStartOfCurrentLine() && piece ? ` ${piece}` : piece;
  }

  private _StoreCurrentLineAndAdvance(): void {
    if (!this._AtStartOfCurrentLine()) this.m_lines.push(this.m_currentLine);
    this.m_currentLine = '';
  }
}
