/*
 * Wraps a native drawer layout, whose two parts the scripts fill through the small objects from
 * `GetDrawer` and `GetContent`.
 */
import { PortableUiDrawerLayoutView } from '../../views/containers/PortableUiDrawerLayoutView';
import type { RegionHost } from '../RegionHost';
import { NativeRegion } from './NativeRegion';

/** A content pane, and a drawer that slides in over it. */
export class DrawerLayoutRegion extends NativeRegion<PortableUiDrawerLayoutView> {
  #drawerWidth = 0;

  constructor(owner: RegionHost) {
    super(owner, PortableUiDrawerLayoutView);
  }

  SetDrawerWidth(width: number): void {
    this.#drawerWidth = width;
  }

  GetDrawer() {
    return {
      AppendChild: ({ native }: NativeRegion) => {
        // The width is read when a child is appended, so `SetDrawerWidth` must come first; a later
        // call leaves that child as it is. At 0, the initial value, the child keeps its own width.
        if (this.#drawerWidth > 0) native.View_LayoutSetFixedWidth(this.#drawerWidth);
        this.native.View_AddDrawer(native);
      },
    };
  }

  GetContent() {
    return { AppendChild: ({ native }: NativeRegion) => this.native.View_AddContentContainer(native) };
  }

  OpenDrawer(): void {
    this.native.View_OpenDrawer();
  }

  CloseDrawer(): void {
    this.native.View_CloseDrawer();
  }
}
