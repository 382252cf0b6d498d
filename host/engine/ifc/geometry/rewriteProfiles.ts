import type { MesherInput } from './MesherInput';

/** Rewrites the cross sections and outlines that web-ifc does not know as ones that it does. */
export function rewriteProfiles(input: MesherInput): void {
  input.rewriteEach(input.idsOf('IFC2DCOMPOSITECURVE'), (id) =>
    input.replace(id, 'IFCCOMPOSITECURVE', ...input.argumentsOf(id)),
  );
  input.rewriteEach(input.idsOf('IFCMIRROREDPROFILEDEF'), (id) => {
    const axes = ['(-1.,0.)', '(0.,1.)'].map((ratios) => input.add('IFCDIRECTION', ratios));
    const origin = input.add('IFCCARTESIANPOINT', '(0.,0.)');
    const mirror = input.add('IFCCARTESIANTRANSFORMATIONOPERATOR2D', ...axes, origin, '1.');
    input.replace(id, 'IFCDERIVEDPROFILEDEF', ...input.argumentsOf(id).slice(0, 3), mirror, '$');
  });
}
