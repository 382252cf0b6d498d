/*
 * Connects the messages about sections to the stored list and to the tool that edits one section
 * at a time. SetSection chooses a section, and the next start of a section tool makes a draft of
 * it. Later starts reuse that draft until another choice clears it. The edit messages reach the
 * draft through the active SectionTool, change it and save it, so a section has to be chosen
 * before they can work.
 */
import type { NewSection, SectionEditType, SectionRecord } from '../../../src/app/sections/messages';
import { alertOnFailure } from '../../bridge/alertOnFailure';
import { createGuid } from '../model/ids';
import type { EditMode } from './handles';
import { initialShape } from './placement';
import type { Section } from './Section';
import { SectionDraft } from './SectionDraft';
import { Sections } from './Sections';
import type { SectionsHost } from './SectionsHost';
import { SectionTool } from './SectionTool';
import { sectionTexts } from './strings';

const TOOL_NAMESPACE = 'TessivaneTools';
const EDIT_TOOL = 'SectionEditTool';
/**
 * Flipping is missing here because it is a single change to the shape and not a mode in which the
 * tool stays.
 */
const MODES: Partial<Record<SectionEditType, EditMode>> = { 1: 'move', 2: 'resize', 3: 'rotate' };
const FLIP: SectionEditType = 4;

/** Serves the list of sections and the section tools. */
export function serveSections(host: SectionsHost): Sections {
  // The list and the drafts work on this one instance, which the caller gets too.
  const sections = new Sections(host);
  serveList(host, sections);
  registerTools(host, sections);
  serveEdits(host);
  return sections;
}

function serveList({ bridge, engine, models, viewing }: SectionsHost, sections: Sections): void {
  engine.onOpen(() => models.records.onRefreshed('section', (reason) => void sections.follow(reason)));
  // The list is announced after a failure as well, so that the page goes by what is stored and not
  // by what was asked for.
  const change = (work: Promise<void>, failure: string) =>
    alertOnFailure(bridge, failure, work).finally(() => sections.announceList());
  bridge.onWork('Sections.Query.RefreshSections', () => sections.announceList());
  bridge.onWork('Sections.Query.FullSectionData', async ({ guid }) => ({
    data: await alertOnFailure(bridge, sectionTexts.sectionCannotBeOpened, sections.find(guid)),
  }));
  bridge.onWork('Sections.Query.DeleteSection', ({ id }) =>
    change(sections.delete(id), sectionTexts.sectionWasNotDeleted),
  );
  bridge.onWork('Sections.Query.ShareSection', ({ id }) =>
    change(sections.toggleShared(id), sectionTexts.sharingWasNotChanged),
  );
  // An empty record is passed on as it is. One that is present must have its shape, or the request
  // fails before anything is shown.
  bridge.onWork('Tessivane.Method.ShowSection', (record) => sections.show(record && requireShape(record)));
  bridge.onWork('Tessivane.Method.AlignSectionWithView', () => sections.alignWith(viewing.viewports.requireView()));
}

function registerTools(host: SectionsHost, sections: Sections): void {
  const { bridge, engine, models, viewing } = host;
  // A record with a guid is a stored section. A NewSection has none until its draft is made.
  let chosen: SectionRecord | NewSection | null = null;
  /** The latest draft of the chosen section. A tool that starts again carries on with it. */
  let draft: SectionDraft | null = null;
  // Choosing the same section again also drops the draft, so the next tool starts from the record
  // just received.
  const choose = (section: typeof chosen) => {
    chosen = section;
    draft = null;
  };
  bridge.onWork('Tessivane.Method.SetSection', choose);
  // The opening itself leaves the choice alone. Only the function that is handed back to onOpen
  // clears it.
  engine.onOpen(() => () => choose(null));
  engine.onOpen(() =>
    models.records.onRefreshed('section', (reason) => {
      // With no draft, nothing is being edited and the refresh needs no answer here.
      if (!draft?.isGone) return;
      // Taken now, because choose clears the draft that holds it.
      const { name } = draft.section;
      choose(null);
      // A user who has signed out, or been signed out, knows why it is gone.
      bridge.send('Sections.Message.EditedSectionGone', reason === 'otherTab' ? { name } : {});
    }),
  );

  // Runs when a tool starts, not when the section is chosen, so a new section gets its shape from
  // the view as it is at that moment. The last argument tells the draft whether the section is
  // new.
  const createDraft = (): SectionDraft => {
    if (!chosen) throw new Error('No section is chosen');
    if ('guid' in chosen) return new SectionDraft(host, sections, requireShape(chosen), false);
    const shape = initialShape(chosen.type, viewing.viewports.requireView());
    const section = { ...chosen, guid: createGuid(), isShared: false, shape };
    return new SectionDraft(host, sections, section, true);
  };
  // Both tools share one factory. Whether a section is created or edited depends on the chosen
  // record and not on the tool's id.
  for (const id of ['SectionCreateTool', EDIT_TOOL]) {
    viewing.tools.register(TOOL_NAMESPACE, id, () => {
      // If createDraft throws, the draft stays null and the next start tries again.
      draft ??= createDraft();
      return new SectionTool(host, draft);
    });
  }
}

function serveEdits({ bridge, viewing: { tools } }: SectionsHost): void {
  /** Another tool may have taken over while the section's frontstage stayed open. */
  const resumeTool = (): SectionTool => {
    // The factory hands the new tool the draft that is already there, so earlier edits are kept.
    // The cast below relies on start having made that tool the active one by the time it returns.
    if (!(tools.activeTool instanceof SectionTool)) tools.start(TOOL_NAMESPACE, EDIT_TOOL);
    return tools.activeTool as SectionTool;
  };
  // Changes the draft first and then saves it. A save that reports false becomes an error, so that
  // the request of the scripts fails too.
  const edit = async (change: (draft: SectionDraft) => void) => {
    const tool = resumeTool();
    tool.edit(change);
    if (!(await tool.draft.save())) throw new Error('The section could not be saved');
  };

  bridge.onWork('Tessivane.Method.SetSectionEditType', ({ editType }) => {
    // Types 1 to 3 set a mode and answer null. Type 4 has no mode: it turns isFlipped around and
    // answers once that is saved.
    const mode = MODES[editType];
    if (mode) resumeTool().setMode(mode);
    return editType === FLIP ? edit((draft) => draft.reshape({ isFlipped: !draft.section.shape.isFlipped })) : null;
  });
  bridge.onWork('Tessivane.Method.SetSectionName', ({ name }) => edit((draft) => draft.relabel({ name })));
  bridge.onWork('Tessivane.Method.SetSectionDescription', ({ description }) =>
    edit((draft) => draft.relabel({ description })),
  );
  bridge.onWork('Tessivane.Method.SetSectionTopElevation', ({ topElevation }) =>
    edit((draft) => draft.setElevation('top', topElevation)),
  );
  bridge.onWork('Tessivane.Method.SetSectionBottomElevation', ({ bottomElevation }) =>
    edit((draft) => draft.setElevation('bottom', bottomElevation)),
  );
  bridge.onWork('Tessivane.Method.SetSectionPlaneElevation', ({ planeElevation }) =>
    edit((draft) => draft.setElevation('plane', planeElevation)),
  );
}

/** The scripts return a full record as they received it. */
function requireShape(record: SectionRecord): Section {
  // A record from the list may lack the shape, and the cast below is only right once this has been
  // checked.
  if (!('shape' in record)) throw new Error('The record is not that of a full section');
  return record as Section;
}
