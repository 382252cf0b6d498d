import './iconUtils';

export * from './FileView';
export * from './FileViewCaching';
export * from './IconView';
export * from './ImageLoadOptions';
export * from './ImageObjectCache';
export * from './ImageView';
export * from './paths/AbsolutePath';
export * from './paths/AssetPath';
export * from './paths/GetIconResourcePath';
export * from './paths/Path';
export * from './paths/PlatformAssetPath';
export * from './paths/PlatformResourcePath';
export * from './paths/ResourcePath';
export * from './paths/URL';
