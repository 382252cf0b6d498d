import type { App } from './road';

/** Signs in on the sign-in page, as the local account of this name. */
export async function signInAs({ page }: App, name: RegExp): Promise<void> {
  const signInPage = page.frameLocator('iframe');
  await signInPage.getByRole('button', { name }).click();
  await signInPage.getByRole('button', { name: 'Sign in', exact: true }).click();
}
