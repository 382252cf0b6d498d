import { ViewContext } from '../../core/contexts/ViewContext';
import { Promise } from '../../core/Promise';
import type { ContainerView } from '../../views/ContainerView';

/** Makes a screen inside a container, and hands it out once the host has built it. */
export class ViewContextHelper {
  private m_viewContext: ViewContext | null = null;
  private m_promise: Promise<ViewContext> | null;

  constructor(container: ContainerView) {
    this.m_promise = new Promise<ViewContext>((fulfil) => {
      const viewContext = new ViewContext();
      viewContext.OnPlatformContainerViewCreated = () => {
        this.m_viewContext = viewContext;
        fulfil(viewContext);
      };
      viewContext.SetPlatformContainerView(container);
      viewContext.Add();
    });
  }

  public get IsReady(): boolean {
    return this.m_viewContext !== null;
  }

  get ViewContext(): ViewContext | null {
    return this.m_viewContext;
  }

  get Promise(): Promise<ViewContext> {
    return this.m_promise!;
  }

  /** Removes the screen, or as soon as it is ready if the host is still building it. */
  Destroy(): void {
    this.m_promise?.Then((viewContext) => {
      viewContext.Remove();
      this.m_promise = null;
      this.m_viewContext = null;
    });
  }
}
