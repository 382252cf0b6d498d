import type { App } from './road';

/** Only a signed-in user can open files. */
export async function signIn(app: App): Promise<void> {
  const form = app.page.frameLocator('iframe');
  await form.getByRole('button', { name: /Ada/ }).click();
  await form.getByRole('button', { name: 'Sign in', exact: true }).click();
}

/** Imports a file, on the page "Browse". */
export function chooseFile(app: App, name: string, content: Uint8Array): Promise<void> {
  return chooseFiles(app, { [name]: content });
}

/** Imports files by name that are chosen together, on the page "Browse". */
export async function chooseFiles(app: App, files: Record<string, Uint8Array>): Promise<void> {
  const [chooser] = await Promise.all([app.page.waitForEvent('filechooser'), app.press('Computer')]);
  await chooser.setFiles(
    Object.entries(files).map(([name, content]) => {
      return { name, mimeType: 'application/octet-stream', buffer: Buffer.from(content) };
    }),
  );
}
