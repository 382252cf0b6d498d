/** The categories of elements that stand for empty room. Views hide them at first, because they cover all else. */
export const VOLUMES = ['Space', 'Spatial Zone', 'External Spatial Element'];
