import type { View } from '../View';

export function setShown(view: View, isShown: boolean): void {
  if (isShown) view.Show();
  else view.Hide();
}
