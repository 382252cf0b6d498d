import { IFCPRODUCT, IFCRELAGGREGATES } from 'web-ifc';
import { type Entity, type IfcFile, references, textOf } from '../IfcFile';
import { splitList } from '../step/values';
import type { MesherInput } from './MesherInput';

/** Representations that would cover an element's body, or repeat it. */
const NOT_THE_BODY = /^(Clearance|Lighting|Body-FallBack)$/i;
/** The types of representation that consist of points, curves or texts, and the purposes of those without a type. */
const WITHOUT_SURFACES = /Point|Curve|Annotation|Text|FillArea|GeometricSet|Edge|Vertex|Segment|Axis|FootPrint/i;

const BOOLEANS = ['IFCBOOLEANRESULT', 'IFCBOOLEANCLIPPINGRESULT'];

/** Makes web-ifc draw the right representation of each element in the right style, and the solids that it does not know. */
export function rewriteBodies(input: MesherInput): void {
  dropSecondaryBodies(input);
  fillLoneBoxes(input);
  dropLineStyles(input);
  breakCircles(input);
  input.rewriteEach(input.idsOf('IFCBOXEDHALFSPACE'), (id) =>
    input.replace(id, 'IFCHALFSPACESOLID', ...input.argumentsOf(id).slice(0, 2)),
  );
  input.rewriteEach(input.idsOf('IFCSWEPTDISKSOLIDPOLYGONAL'), (id) =>
    input.replace(id, 'IFCSWEPTDISKSOLID', ...input.argumentsOf(id).slice(0, 5)),
  );
}

/** The representations of a product that have, or should have, something to draw. Mapped ones are resolved. */
export function bodiesOf(file: IfcFile, product: Entity): Entity[] {
  return file
    .followAll(file.follow(product.Representation).Representations)
    .flatMap((representation) => {
      if (textOf(representation.RepresentationType) !== 'MappedRepresentation') return [representation];
      return file
        .followAll(representation.Items)
        .map((item) => file.follow(file.follow(item.MappingSource).MappedRepresentation));
    })
    .filter(
      ({ RepresentationType, RepresentationIdentifier }) =>
        !WITHOUT_SURFACES.test(textOf(RepresentationType) || textOf(RepresentationIdentifier)),
    );
}

function dropSecondaryBodies(input: MesherInput): void {
  const { file } = input;
  input.rewriteEach(input.idsOf('IFCPRODUCTDEFINITIONSHAPE'), (id) => {
    const all = references(file.get(id).Representations);
    if (all.length < 2) return;
    const purposes = all.map((representation) => textOf(file.get(representation).RepresentationIdentifier));
    const kept = all.filter((_, i) => !NOT_THE_BODY.test(purposes[i])).map((representation) => `#${representation}`);
    if (kept.length < all.length && purposes.includes('Body'))
      input.replace(id, 'IFCPRODUCTDEFINITIONSHAPE', '$', '$', kept);
  });
}

/** web-ifc paints an item in its first style, even if that is the pen for its outline. */
function dropLineStyles(input: MesherInput): void {
  const { file } = input;
  if (input.idsOf('IFCCURVESTYLE').length === 0) return;
  const resolve = (style: number) =>
    file.step.typeOf(style) === 'IFCPRESENTATIONSTYLEASSIGNMENT' ? references(file.get(style).Styles) : style;
  input.rewriteEach(input.idsOf('IFCSTYLEDITEM'), (id) => {
    const styles = references(file.get(id).Styles).flatMap(resolve);
    const surface = styles.find((style) => file.step.typeOf(style) === 'IFCSURFACESTYLE');
    if (surface && styles.length > 1)
      input.replace(id, 'IFCSTYLEDITEM', input.argumentsOf(id)[0], [`#${surface}`], '$');
  });
}

/** web-ifc follows first operands for ever if one of them leads back to its own result. Other circles only make it fail. */
function breakCircles(input: MesherInput): void {
  const { file } = input;
  const checked = new Set<number>();
  const booleans = BOOLEANS.flatMap((type) => input.idsOf(type));
  input.rewriteEach(booleans, (start) => {
    const chain = new Set<number>();
    let id = start;
    for (; BOOLEANS.includes(file.step.typeOf(id)) && !checked.has(id); [id] = references(file.get(id).FirstOperand)) {
      checked.add(id);
      chain.add(id);
    }
    if (!chain.has(id)) return;
    const [operator, , second] = input.argumentsOf(id);
    input.replace(id, file.step.typeOf(id), operator, '$', second);
  });
}

/** An element that has nothing but a bounding box is drawn as that box, unless it has parts, which the box would hide. */
function fillLoneBoxes(input: MesherInput): void {
  const { file } = input;
  if (input.idsOf('IFCBOUNDINGBOX').length === 0) return;
  const partsOf = file.relate(IFCRELAGGREGATES, 'RelatingObject', 'RelatedObjects');
  const isBox = (item: number) => file.step.typeOf(item) === 'IFCBOUNDINGBOX';
  input.rewriteEach(file.idsOf(IFCPRODUCT), (id) => {
    const items = partsOf.has(id) ? [] : bodiesOf(file, file.get(id)).flatMap(({ Items }) => references(Items));
    if (!items.every(isBox)) return;
    for (const box of items) {
      const [corner, ...size] = splitList(file.step.argumentsOf(box));
      input.replace(box, 'IFCBLOCK', input.add('IFCAXIS2PLACEMENT3D', corner, '$', '$'), ...size);
    }
  });
}
