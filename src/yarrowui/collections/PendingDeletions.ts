import type { Promise } from '../../pyxclientfx/core/Promise';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { destroyView } from '../../pyxclientfx/views/helpers/destroyView';
import type { View } from '../../pyxclientfx/views/View';

const COVER_COLOR = 0xffffffa0;

type Test<Item> = (item: Item) => boolean;

/** The items that the host has been asked to delete. Their cells are covered, so that they take no more presses. */
export class PendingDeletions<Item> {
  private readonly m_tests = new Set<Test<Item>>();
  private readonly m_succeeded = new Set<Test<Item>>();
  private readonly m_covers = new WeakMap<View, View>();

  constructor(private readonly m_updateCells: () => void) {}

  /** Covers the items that pass the test until the list is set without them, or until the deletion fails. */
  Add(isMeant: Test<Item>, deletion: Promise<unknown>): void {
    this.m_tests.add(isMeant);
    this.m_updateCells();
    deletion.Then(
      () => this.m_succeeded.add(isMeant),
      () => {
        this.m_tests.delete(isMeant);
        this.m_updateCells();
      },
    );
  }

  _OnItemsSet(): void {
    for (const test of this.m_succeeded) this.m_tests.delete(test);
    this.m_succeeded.clear();
  }

  _ShowIn(cell: View, item: Item | null): void {
    const isCovered = item !== null && [...this.m_tests].some((test) => test(item));
    const cover = this.m_covers.get(cell);
    if (cover && isCovered) cover.BringToFront();
    else if (cover) destroyView(cover);
    else if (isCovered && cell instanceof ContainerView) this._Cover(cell);
  }

  private _Cover(cell: ContainerView): void {
    const cover = addCover(cell);
    this.m_covers.set(cell, cover);
    cover.Lifetime.Add(() => this.m_covers.delete(cell));
  }
}

function addCover(cell: ContainerView): View {
  const cover = new ContainerView();
  cover.SetBackgroundColor(COVER_COLOR);
  cover.RegisterPlatformTargetPressGestureListener();
  cover.OnPointerDown = cover.OnPointerUp = cover.OnPressGesture = cover.OnLongPressGesture = () => true;
  cover.FitInView(cell);
  return cover;
}
