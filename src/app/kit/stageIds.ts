// The frontstages that several features open or watch. The host's UI configuration defines them.

export const MODEL_STAGE = '3dModel';
/** The views and documents of the open model. */
export const INDEX_STAGE = 'kelvraIndex';
export const OPEN_STAGE = 'open';
export const CLASH_REVIEW_STAGE = 'clashReview';
