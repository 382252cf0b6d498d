/*
 * Turns pointer input into changes of a section draft and draws the result over the view. Starting
 * the tool publishes the edit mode and makes the draft cut the views; ending it clears the drawing
 * and finishes the draft. In between, taps and handle drags pass through `edit`, which changes the
 * draft and redraws, and the draft is saved once the gesture is over. Handles are computed afresh
 * from the draft, mode and view whenever they are needed.
 */
import type { Drag, InteractiveTool, ToolPointer } from '../tools/Tool';
import { viewDistance } from '../view/camera';
import type { Decoration, ModelView } from '../view/ModelView';
import { type EditMode, type Handle, handlesOf } from './handles';
import { outlineOf } from './outline';
import { shapeAt } from './placement';
import { SectionKind, type SectionShape } from './Section';
import type { SectionDraft } from './SectionDraft';
import type { SectionsHost } from './SectionsHost';
import { sectionTexts } from './strings';

const OWNER = 'section';
/** How far beside a handle a press may land, in layout units. */
const REACH = { mouse: 16, touch: 28 };

const PROMPTS: Record<EditMode, string> = {
  move: sectionTexts.movePrompt,
  resize: sectionTexts.resizePrompt,
  rotate: sectionTexts.rotatePrompt,
};

/** By section type. */
const SETTINGS_VIEW_GROUPS = ['HorizontalSectionToolSettings', undefined, 'BoxSectionToolSettings'];

/** Shows the outline and the handles of a section, and lets the user drag them. Any other drag orbits the camera. */
export class SectionTool implements InteractiveTool {
  readonly settingsViewGroup: string | undefined;
  readonly opensSettings: boolean;
  readonly #host: SectionsHost;
  readonly #view: ModelView;
  #mode: EditMode;
  #subscriptions: (() => void)[] = [];

  constructor(
    host: SectionsHost,
    readonly draft: SectionDraft,
  ) {
    this.#host = host;
    this.#view = host.viewing.viewports.requireView();
    this.#mode = draft.section.type === SectionKind.Box ? 'resize' : 'move';
    this.settingsViewGroup = SETTINGS_VIEW_GROUPS[draft.section.type];
    // A vertical section has no entry in the table, so its tool opens no settings.
    this.opensSettings = this.settingsViewGroup !== undefined;
  }

  get prompt(): string {
    return PROMPTS[this.#mode];
  }

  onStart(): void {
    // The handles keep their size in the picture.
    const redraw = () => this.#draw();
    this.#subscriptions = [
      this.#view.cameraChanged.subscribe(redraw),
      this.#host.viewing.viewports.resized.subscribe(redraw),
    ];
    this.setMode(this.#mode);
    this.draft.show();
  }

  onEnd(): void {
    for (const unsubscribe of this.#subscriptions) unsubscribe();
    this.#view.decorate(OWNER, []);
    // Comes after the subscriptions and decorations are gone, so that no camera change draws the
    // outline again.
    void this.draft.finish();
  }

  /** The buttons of the frontstage show the mode through the abstract UI state. */
  setMode(mode: EditMode): void {
    const { stores, viewing } = this.#host;
    // Set first, because the prompt and the drawing below both read it.
    this.#mode = mode;
    for (const other of Object.keys(PROMPTS)) stores.setState(`SectionTools.Mode.${other}`, other === mode);
    viewing.tools.prompt = this.prompt;
    this.#draw();
  }

  private reshape(changes: Partial<SectionShape>): void {
    this.edit((draft) => draft.reshape(changes));
  }

  /** Changes the draft and redraws it, without saving it. */
  edit(change: (draft: SectionDraft) => void): void {
    change(this.draft);
    this.#draw();
  }

  onTap(pointer: ToolPointer): void {
    // A tap places the section only in move mode, and only where it hits a surface away from the
    // handles.
    const hit = this.#mode === 'move' && !this.#handleAt(pointer) && this.#view.pickSurface(pointer);
    if (!hit) return;
    this.reshape(shapeAt(this.draft.section, hit));
    void this.draft.save();
  }

  onDrag(pointer: ToolPointer): Drag | undefined {
    // The grabbed handle computes each shape from the one at the start of the drag, so moves do
    // not add up although every move redraws the handles.
    const shapeFor = this.#handleAt(pointer)?.grab(pointer);
    if (!shapeFor) return undefined;
    const before = this.draft.section.shape;
    // A drag that the end of the tool cancels is reported only after that end.
    const undo = () => this.#host.viewing.tools.activeTool === this && this.reshape(before);
    return {
      move: (to) => this.reshape(shapeFor(to)),
      end: (isCancelled) => {
        // After the end of the tool, reshaping would make the draft the preview again, which
        // `finish` has cleared. The shape reached so far is then saved instead.
        if (isCancelled) undo();
        void this.draft.save();
      },
    };
  }

  #handles(): Handle[] {
    return handlesOf(this.draft.section, this.#mode, this.#view);
  }

  /**
   * Narrows the reach to each closer handle. With a mouse and handles 10, 6 and 12 units away, it
   * goes from 16 to 10 to 6, and the third is skipped.
   */
  #handleAt(pointer: ToolPointer): Handle | null {
    let nearest: Handle | null = null;
    let reach = pointer.isTouch ? REACH.touch : REACH.mouse;
    for (const handle of this.#handles()) {
      const place = this.#view.project(handle.point);
      if (!place || viewDistance(place, pointer) > reach) continue;
      reach = viewDistance(place, pointer);
      nearest = handle;
    }
    return nearest;
  }

  #draw(): void {
    const handles = this.#handles();
    // Replaces what this owner drew before.
    this.#view.decorate(OWNER, [
      ...outlineOf(this.draft.section, this.#view.scene.model.extent),
      ...handles.flatMap(({ guide }) => guide ?? []),
      ...handles.map(({ point, color }): Decoration => ({ kind: 'marker', point, color, isHandle: true })),
    ]);
  }
}
