/** Copies to the clipboard, also on a page served over plain HTTP to another machine, which has no clipboard API. */
export async function copyText(text: string): Promise<void> {
  try {
    await navigator.clipboard.writeText(text);
  } catch {
    if (!copyByCommand(text)) console.warn('The browser refused to copy the text');
  }
}

/** Needs no selection, so the focus stays where it is. */
function copyByCommand(text: string): boolean {
  const fill = (event: ClipboardEvent) => {
    event.clipboardData?.setData('text/plain', text);
    event.preventDefault();
  };
  document.addEventListener('copy', fill, true);
  const hasCopied = document.execCommand('copy');
  document.removeEventListener('copy', fill, true);
  return hasCopied;
}
