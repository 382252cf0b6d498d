import { AssetPath } from './AssetPath';

/** An asset that ships with the framework. On this host it is in the app's own asset folder. */
export class PlatformAssetPath extends AssetPath {}
