/** The hosts for which the app is made, besides Android: iOS, the Windows desktop, and Universal Windows. */
export const portablePlatforms = ['ios', 'windows', 'universal-windows'] as const;
export type PortablePlatform = (typeof portablePlatforms)[number];
