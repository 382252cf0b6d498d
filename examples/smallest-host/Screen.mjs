import { NativeView } from './NativeView.mjs';

/** A native screen with a container for views. The scripts call it a view context. */
export class Screen {
  #id;
  #scripts;
  #place = null;

  constructor(id, scripts) {
    this.#id = id;
    this.#scripts = scripts;
    this.container = new NativeView(-1, scripts);
  }

  getPortableUiViewContextProxy() {
    return this;
  }

  getView() {
    return this.container;
  }

  ViewContext_SetContainerView(place) {
    this.#place = place;
  }

  ViewContext_Add() {
    this.container.View_AddToParent(this.#place);
    this.announce();
  }

  /** The page of this screen stays empty until its scripts know that the container exists. */
  announce() {
    setTimeout(() => this.#scripts.callMethod(this.#id, '_OnPlatformContainerViewCreated'));
  }
}
