import './iconUtils';

export * from './AbsolutePath';
export * from './AssetPath';
export * from './FileView';
export * from './FileViewCaching';
export * from './GetIconResourcePath';
export * from './IconView';
export * from './ImageLoadOptions';
export * from './ImageObjectCache';
export * from './ImageView';
export * from './Path';
export * from './PlatformAssetPath';
export * from './PlatformResourcePath';
export * from './ResourcePath';
export * from './URL';
