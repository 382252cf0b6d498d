// These buttons look and behave exactly like their twins in the other kits.
export { TessivaneBasicTextButton as BasicTextButton } from '../../../yarrowui/buttons/TessivaneBasicTextButton';
export { _TessivaneToolButtonSetApplyStyle } from '../../kit/buttons/appButtonStyle';
export { BasicIconButton } from '../../kit/buttons/BasicIconButton';
export { TessivaneTextToolButton as TextToolButton } from '../../kit/buttons/TessivaneTextToolButton';
