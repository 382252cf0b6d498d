import { ContainerView } from './ContainerView';

/** The container into which screens put a web view. */
export class WebViewContainer extends ContainerView {}
