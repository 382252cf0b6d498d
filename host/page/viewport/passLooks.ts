import { CustomBlending, DoubleSide, GreaterDepth, OneFactor, OneMinusDstAlphaFactor } from 'three';

/** The opacities that a pass draws. */
export const OPAQUE = [0.995, 1];
export const TRANSLUCENT = [0.001, 0.995];
export const VISIBLE = [0.001, 1];

export const BLENDED = { transparent: true, depthWrite: false };
/** Hides what is farther. Faces lie before opaque ones that they touch, but still behind edges. */
export const NEAREST = {
  transparent: true,
  polygonOffset: true,
  polygonOffsetFactor: 0.3,
  polygonOffsetUnits: 0.5,
};
export const COVERED = { ...BLENDED, depthFunc: GreaterDepth };
/** Fills what the opaque pass has left transparent. The shader's colour is premultiplied by its opacity. */
export const BACKGROUND = {
  ...BLENDED,
  depthTest: false,
  blending: CustomBlending,
  blendSrc: OneMinusDstAlphaFactor,
  blendDst: OneFactor,
};
/** Faces are drawn slightly behind the edges that lie in them. */
export const BEHIND_EDGES = {
  side: DoubleSide,
  forceSinglePass: true,
  polygonOffset: true,
  polygonOffsetFactor: 0.6,
  polygonOffsetUnits: 1,
};
/** How strongly covered things show through what covers them. */
export const COVERED_STRENGTH = { edges: 0.25, selection: 0.55 };
export const UNFILLED_STRENGTH = 0.15;
/** How clearly elements in forced looks stand out from the translucent ones before them. */
export const FOREGROUND_STRENGTH = 0.75;
