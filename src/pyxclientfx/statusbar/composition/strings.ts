/*
 * Holds the English texts of the view composition pickers and of the display styles, in two tables
 * built on the same STATUS_STRINGS. Declaring a table does not call its Load. The two functions at
 * the end do that, one for each table, and installStatusBar runs both.
 */
import { StringTable } from '../../core/facade/StringTable';
import { STATUS_STRINGS } from '../StatusField';

/**
 * The tooltips and titles of the three pickers: display styles, categories and models. The labels
 * inside the display style picker are in the table below, which is loaded separately.
 */
export const ViewCompStrings = new StringTable(STATUS_STRINGS, {
  TOOLTIP_SelectDisplayStyle: 'Select a display style',
  TITLE_DisplayStyles: 'Display styles',
  TOOLTIP_SelectCategory: 'Select categories',
  TITLE_Categories: 'Categories',
  TOOLTIP_SelectModels: 'Select models',
  TITLE_Models: 'Models',
});

/** Hosts provide the texts of all their render modes and view flags. The picker offers only some of them. */
export const DisplayStyleStrings = new StringTable(STATUS_STRINGS, {
  LABEL_Render_Wireframe: 'Wireframe',
  LABEL_Render_CrossSection: 'Cross section',
  LABEL_Render_Wiremesh: 'Wire mesh',
  LABEL_Render_HiddenLine: 'Hidden line',
  LABEL_Render_SolidFill: 'Solid fill',
  LABEL_Render_ConstantShade: 'Constant shading',
  LABEL_Render_SmoothShade: 'Smooth shading',
  LABEL_Render_Phong: 'Phong shading',
  LABEL_Render_RayTrace: 'Ray traced',
  LABEL_Render_Radiosity: 'Radiosity',
  LABEL_Render_Mode: 'Render mode',
  LABEL_ViewFlags_Fill: 'Fill',
  LABEL_ViewFlags_Grid: 'Grid',
  LABEL_ViewFlags_Acs: 'Auxiliary coordinates',
  LABEL_ViewFlags_Construction: 'Constructions',
  LABEL_ViewFlags_NoText: 'Text',
  LABEL_ViewFlags_NoDimension: 'Dimensions',
  LABEL_ViewFlags_NoPattern: 'Patterns',
  LABEL_ViewFlags_NoWeight: 'Line weights',
  LABEL_ViewFlags_NoStyle: 'Line styles',
  LABEL_ViewFlags_NoTransparency: 'Transparency',
  LABEL_ViewFlags_NoTexture: 'Textures',
  LABEL_ViewFlags_NoMaterial: 'Materials',
  LABEL_ViewFlags_NoSceneLight: 'Scene lights',
  LABEL_ViewFlags_VisibleEdges: 'Visible edges',
  LABEL_ViewFlags_HiddenEdges: 'Hidden edges',
  LABEL_ViewFlags_Shadows: 'Shadows',
  LABEL_ViewFlags_NoClipVolume: 'Clip volume',
  LABEL_ViewFlags_IgnoreLighting: 'Ignore lighting',
  LABEL_Environment_SkyBox: 'Sky',
  LABEL_Environment_GroundPlane: 'Ground plane',
});

/**
 * Loads the picker titles and tooltips but no render mode or view flag labels, so a caller that
 * shows both needs the other loader too.
 */
export function LoadViewCompositionLocalizedStrings(): void {
  ViewCompStrings.Load();
}

/**
 * Some keys name a negative flag while their text names the thing itself: LABEL_ViewFlags_NoText
 * reads "Text". Code that pairs such a label with its flag has to mind the reversed sense.
 */
export function LoadDisplayStyleLocalizedStrings(): void {
  DisplayStyleStrings.Load();
}
