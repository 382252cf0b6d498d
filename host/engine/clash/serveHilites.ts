import type { ClashingElementInfo } from '../../../src/clashdetection/core/engineMessages';
import type { HiliteLook, JobHilite, ResultHilite, ResultSetLook } from '../../../src/clashdetection/core/messages';
import { WorkQueue } from '../../bridge/WorkQueue';
import type { OpenModel } from '../model/OpenModel';
import type { Box, ViewCamera } from '../model/types';
import { HIDDEN, type Look, type Paint } from '../scene/PaintLayers';
import { fitBox, type ViewArea, type ViewSize } from '../view/camera';
import type { ModelView } from '../view/ModelView';
import { Assemblies } from './Assemblies';
import type { Clashes } from './Clashes';
import type { ClashHost } from './ClashHost';
import { displayLabelOf } from './displayLabelOf';
import { setsEvaluation } from './evaluations';

type Margin = NonNullable<ResultHilite['zoom']>['margin'];

/** Many layers of background lie in front of a clash, so each is fainter than the scripts ask for. */
const BACKGROUND_FADING = 0.25;
/** Lets the user see an element that lies inside its partner, such as a socket in a wall. */
const ENCLOSING_OPACITY = 0.4;
/** An element lies inside its partner if at least this share of its box does. */
const LEAST_ENCLOSED_SHARE = 0.5;
/** Keeps the pair off the edges of the room that the margins leave. */
const ZOOM_PADDING = 1.3;

/** Colours jobs and results in the picture, and serves the browser of the clashing elements. */
export function serveHilites({ bridge, engine, evaluator, viewing }: ClashHost, clashes: Clashes): void {
  // A result covers the jobs, which show again when its hilite stops.
  let paints: { result?: Paint; jobs?: Paint } = {};
  engine.onOpen(() => {
    paints = {};
  });
  // The scripts' margins suit a wide window. Where panels or buttons cover the view, the pair is shown beside them.
  // Until the user moves the camera, the pair stays in view when the viewport changes shape, as for a screenshot.
  let framed: { box: Box; margin: Margin; camera: ViewCamera } | null = null;
  const frame = (view: ModelView, box: Box, margin: Margin) => {
    zoomTo(view, box, viewing.viewports.active?.findClearArea(true) ?? areaWithin(margin, view.size));
    framed = { box, margin, camera: view.camera };
  };
  viewing.viewports.resized.subscribe(({ view }) => {
    if (paints.result && view && view.camera === framed?.camera) frame(view, framed.box, framed.margin);
  });
  const show = (changed: typeof paints) => {
    paints = { ...paints, ...changed };
    viewing.requireScene().paints.set('clashes', paints.result ?? paints.jobs ?? null);
  };
  // Stopping waits in the queue too, or it would overtake the hilite that it is meant to end.
  const stop = (kind: keyof typeof paints) => engine.model && clashes.use(() => show({ [kind]: undefined }));

  // The sets' statements can take long, so a later request may overtake them. Those that are overtaken while they wait are
  // left out, because searches and runs need the same thread. The store stays free meanwhile.
  const jobHilites = new WorkQueue();
  let jobRequests = 0;
  bridge.onWork('ClashDetection.Message.HiliteClashJobs', (request) => {
    const turn = ++jobRequests;
    if ('stopHilite' in request) return stop('jobs');
    return jobHilites.run(async () => {
      if (turn !== jobRequests) return;
      const jobs = await clashes.use(({ store }) => request.jobIds.flatMap((id) => store.get('Job', id) ?? []));
      const statements = [...jobs.map((job) => job.ElementSetA_QxSql), ...jobs.map((job) => job.ElementSetB_QxSql)];
      const sets = await evaluator.run(setsEvaluation, statements);
      if (turn !== jobRequests) return;
      const assemblies = new Assemblies(engine.requireModel());
      const [setsA, setsB] = [sets.slice(0, jobs.length), sets.slice(jobs.length)];
      show({ jobs: paintJobs(request, assemblies.withParts(setsA.flat()), assemblies.withParts(setsB.flat())) });
    });
  });
  bridge.onWork('ClashDetection.Message.HiliteClashResults', (request) => {
    if ('stopHilite' in request) return stop('result');
    return clashes.use(({ model }) => {
      const result = paintResults(request, model);
      show({ result });
      const [view, box] = [viewing.viewports.activeView, model.boxOf(result.looks.keys())];
      if (request.zoom && view && box) frame(view, box, request.zoom.margin);
    });
  });

  bridge.onWork(
    'ClashDetection.Message.GetClashingElementsDataAndShowBrowserWidget',
    ({ elementIds, clashJobName }) => {
      const [element1Info, element2Info] = [0, 1].map((i) => describeElement(engine.requireModel(), elementIds[i]));
      const elementInfo = { element1Info, element2Info };
      bridge.send('ClashDetection.Message.ShowTreeViewForClashingElements', { clashJobName, elementInfo });
    },
  );
  bridge.onWork('ClashDetection.Message.SelectClashingElement', ({ elementId }) => {
    const { model, selection } = viewing.requireScene();
    selection.change('replace', [model.requireElement(elementId)]);
  });
  bridge.onWork('ClashDetection.Message.ClearSelection', () => viewing.scene?.selection.clear());
}

/** An element of both sets gets the colour of set A, unless that set is hidden. */
function paintJobs({ setA, setB, background }: JobHilite, elementsA: Set<number>, elementsB: Set<number>): Paint {
  const looks = new Map<number, Look>();
  for (const [look, elements] of [[lookOf(setB), elementsB] as const, [lookOf(setA), elementsA] as const]) {
    for (const element of elements) if (!look.isHidden || !looks.has(element)) looks.set(element, look);
  }
  return { looks, others: backgroundOf(background) };
}

function paintResults({ results, setA, setB, background }: ResultHilite, model: OpenModel): Paint {
  const looks = new Map<number, Look>();
  for (const { idA, idB, isHard } of results) {
    const paint = (element: number, { hardColor, clearanceColor, isHidden }: ResultSetLook, partner: number) => {
      const look = { ...lookOf({ color: isHard ? hardColor : clearanceColor, isHidden }), isForced: !isHidden };
      looks.set(element, encloses(model, element, partner) ? { ...look, opacity: ENCLOSING_OPACITY } : look);
    };
    const [a, b] = [idA, idB].map((id) => model.requireElement(id));
    paint(a, setA, b);
    paint(b, setB, a);
  }
  return { looks, others: backgroundOf(background) };
}

function encloses(model: OpenModel, element: number, other: number): boolean {
  const [outer, inner] = [model.boxOf([element]), model.boxOf([other])];
  if (!outer || !inner) return false;
  const shares = inner.min.map((low, axis) => {
    const high = inner.max[axis];
    const common = Math.min(high, outer.max[axis]) - Math.max(low, outer.min[axis]);
    // A surface has no thickness, and lies inside or outside as a whole.
    return high > low ? Math.max(0, common) / (high - low) : Number(common >= 0);
  });
  return shares[0] * shares[1] * shares[2] >= LEAST_ENCLOSED_SHARE;
}

/** The scripts send 0xTTBBGGRR, where TT is the transparency. */
function lookOf({ color, isHidden }: HiliteLook): Look {
  if (isHidden) return HIDDEN;
  const [red, green, blue, transparency] = [0, 8, 16, 24].map((shift) => (color >>> shift) & 0xff);
  return { color: (red << 16) | (green << 8) | blue, opacity: 1 - transparency / 0xff };
}

function backgroundOf(background: HiliteLook): Look {
  const { color, opacity = 1, isHidden } = lookOf(background);
  return isHidden ? HIDDEN : { color, opacity: opacity * BACKGROUND_FADING, isBackdrop: true };
}

function zoomTo(view: ModelView, box: Box, area: ViewArea): void {
  view.update({ camera: fitBox(view.camera, view.size, box, { margin: ZOOM_PADDING, area }) });
}

/** The part of the viewport that the margins leave. */
function areaWithin({ left, top, right, bottom }: Margin, { width, height }: ViewSize): ViewArea {
  return {
    left: width * left,
    top: height * top,
    width: width * (1 - left - right),
    height: height * (1 - top - bottom),
  };
}

function describeElement(model: OpenModel, id: unknown): ClashingElementInfo {
  const element = model.requireElement(id);
  return {
    elementId: model.ids[element],
    elementQxClassName: displayLabelOf(model, element),
    categoryDisplayLabel: model.categories[model.elementCategories[element]].name,
    modelDisplayLabel: model.models[model.elementModels[element]].name,
  };
}
