const STYLE = `
  @page { size: A4; margin: 2.5cm 2cm; }
  body { margin: 24px auto; padding: 0 24px; max-width: 44em; color: #1f2933; }
  p, li { font: 12pt/1.45 sans-serif; text-align: justify; hyphens: auto; margin: 0 0 .7em; }
  .version { font-size: 10pt; }
  .title { font-size: 16pt; text-align: start; }
  .section { margin-top: 1.2em; }
  .subsection { margin-left: 1.5em; }
  .item { margin-left: 3em; text-indent: -1.5em; }
  ol { margin: 0; padding-left: 1.5em; }
  a:link { color: blue; text-decoration: underline; }
  a:visited { color: purple; text-decoration: underline; }`;

/**
 * Turns the wording of an agreement into a whole HTML document on one line, which declares its own character set and
 * style. The wording is plain text, whose paragraphs are parted by empty lines:
 *
 * - the first paragraph tells the version, `#` begins the title and what follows it is the preamble;
 * - `##` begins a section, which gets the next number, and whose heading stands in its first paragraph;
 * - `-` begins a subsection such as 3.1, and `*` an item such as (a);
 * - a second `#` begins the part after the sections, where list items such as `2.` keep their own numbers;
 * - `**` surrounds bold words.
 */
export function toLicenceDocument(language: string, wording: string): string {
  const [version, ...paragraphs] = wording.trim().split(/\n\s*\n/);
  const body = [toParagraph('version', version), '<p>&nbsp;</p>', ...toBody(paragraphs)]
    .join(' ')
    // Items that follow one another make one list.
    .replace(/<\/ol> <ol start="\d+">/g, '');
  return `<html lang="${language}">
    <head>
      <meta http-equiv="Content-Type" content="text/html; charset=utf-8">
      <meta name="Generator" content="Tessivane">
      <style>${STYLE}</style>
    </head>
    <body><div>${body}</div></body>
    </html>`.replace(/\n\s*/g, ' ');
}

function toBody(paragraphs: string[]): string[] {
  let section = 0;
  let subsection = 0;
  let item = 0;
  let heading = '';
  let isPreamble = true;
  return paragraphs.flatMap((paragraph) => {
    const [, mark, text] = /^(##?|-|\*|\d+\.)? ?(.*)$/s.exec(paragraph) as RegExpExecArray;
    if (mark !== '*') item = 0;
    if (mark === '##') {
      section++;
      subsection = 0;
      heading = text;
      isPreamble = false;
      return [];
    }
    if (heading) {
      const first = toParagraph('section', `${section}. **${heading}** ${paragraph}`);
      heading = '';
      return first;
    }
    if (mark === '#') return toParagraph(section ? 'section' : 'title', `**${text}**`);
    if (mark === '-') return toParagraph('subsection', `${section}.${++subsection}. ${text}`);
    if (mark === '*') return toParagraph('item', `(${String.fromCharCode(0x61 + item++)}) ${text}`);
    if (mark) return `<ol start="${Number.parseInt(mark, 10)}"><li>${toHtml(text)}</li></ol>`;
    return toParagraph('', isPreamble ? `**${paragraph}**` : paragraph);
  });
}

function toParagraph(kind: string, text: string): string {
  return `<p${kind && ` class="${kind}"`}>${toHtml(text)}</p>`;
}

function toHtml(text: string): string {
  return text
    .replaceAll('&', '&amp;')
    .replaceAll('<', '&lt;')
    .replace(/\*\*(.+?)\*\*/gs, '<b>$1</b>');
}
