/** The hosts for which the app is made, besides Android: iOS, the Windows desktop, and Universal Windows. */
export const portablePlatforms = ['ios', 'windows', 'universal-windows'] as const;
export type PortablePlatform = (typeof portablePlatforms)[number];

/** The height of the bar with the time that an iOS device shows above the app, over the app's own views. */
export const IOS_STATUS_BAR_HEIGHT = 20;
