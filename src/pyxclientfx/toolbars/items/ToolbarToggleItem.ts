import { Promise } from '../../core/Promise';
import { ToolbarFunctionalItem } from './ToolbarFunctionalItem';

/** An item that is active from a successful start to a successful end. Subclasses do their work in the two hooks. */
export class ToolbarToggleItem extends ToolbarFunctionalItem {
  override _Start(): Promise<boolean> {
    return this._OnItemStart().Then((success) => this._Finish(success, success));
  }
  override _End(): Promise<boolean> {
    return this._OnItemEnd().Then((success) => this._Finish(success, !success));
  }

  protected _OnItemStart(): Promise<boolean> {
    return Promise.Resolve(true);
  }
  protected _OnItemEnd(): Promise<boolean> {
    return Promise.Resolve(true);
  }

  private _Finish(success: boolean, isActive: boolean): boolean {
    this.SetActive(isActive);
    return success;
  }
}
