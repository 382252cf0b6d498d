import { UiContext } from '../pyxclientfx/core/contexts/UiContext';

/** The script that a feature runs before it shows a form. It is part of the bundle, so the run completes at once. */
export const FORM_BUILDER_NATIVE_PATH = `${UiContext.PlatformJsDirectory}FormBuilder.js`;
