import type { MesherInput } from './MesherInput';

/** Rewrites the cross sections and outlines that web-ifc does not know as ones that it does. */
export function rewriteProfiles(input: MesherInput): void {
  for (const id of input.idsOf('IFC2DCOMPOSITECURVE')) input.replace(id, 'IFCCOMPOSITECURVE', ...input.argumentsOf(id));
  for (const id of input.idsOf('IFCMIRROREDPROFILEDEF')) {
    const axes = ['(-1.,0.)', '(0.,1.)'].map((ratios) => input.add('IFCDIRECTION', ratios));
    const origin = input.add('IFCCARTESIANPOINT', '(0.,0.)');
    const mirror = input.add('IFCCARTESIANTRANSFORMATIONOPERATOR2D', ...axes, origin, '1.');
    input.replace(id, 'IFCDERIVEDPROFILEDEF', ...input.argumentsOf(id).slice(0, 3), mirror, '$');
  }
}
