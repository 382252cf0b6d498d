/** The wording of the licence notice in one language. All texts are HTML. */
export interface LicenceText {
  title: string;
  introduction: string;
  sections: [heading: string, text: string][];
}

const STYLE = `body { margin: 24px auto; padding: 0 24px; max-width: 40em; font: 12pt/1.5 sans-serif; color: #1f2933; }
  h1 { font-size: 1.4em; } a:link { color: blue; } a:visited { color: purple; }`;

/** Returns a whole HTML document on one line, which declares its own character set and style. */
export function toLicenceDocument(language: string, { title, introduction, sections }: LicenceText): string {
  const paragraphs = sections.map(([heading, text], index) => `<p><b>${index + 1}. ${heading}</b><br>${text}</p>`);
  return `<html lang="${language}">
    <head>
      <meta http-equiv="Content-Type" content="text/html; charset=utf-8">
      <title>${title}</title>
      <style>${STYLE}</style>
    </head>
    <body><div><h1>${title}</h1><p><b>${introduction}</b></p>${paragraphs.join('')}</div></body>
    </html>`.replace(/\n\s*/g, ' ');
}
