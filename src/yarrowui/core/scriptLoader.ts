import { libraryState } from './libraryState';
import { uiContext } from './uiContext';

/** Library scripts that are part of the bundle: loading one only records its name. */
const BundledScript = {
  Latinize: 'Latinize.js',
  GridListView: 'YarrowUiGridListView.js',
  ProjectPicker: 'YarrowUiProjectPicker.js',
  SearchBox: 'YarrowUiSearchBox.js',
};

/** The folder must end with a separator. */
export function SetYarrowScriptFolder(folder: string): void {
  libraryState.yarrowScriptFolder = folder;
}

/** The folder must end with a separator. */
export function SetApplicationScriptFolder(folder: string): void {
  libraryState.applicationScriptFolder = folder;
}

export function GetYarrowScriptPath(relativePath: string): string {
  return libraryState.yarrowScriptFolder + relativePath;
}

export function GetApplicationScriptPath(relativePath: string): string {
  return libraryState.applicationScriptFolder + relativePath;
}

/** Runs a script of the library's folder once per name, even if the folder changes later. */
export function LoadScript(name: string): void {
  if (libraryState.loadedScripts.has(name)) return;
  if (!Object.values(BundledScript).includes(name)) uiContext().ExecuteJavaScript(GetYarrowScriptPath(name));
  libraryState.loadedScripts.add(name);
}

/** Scripts of forms know `LoadScript` by this name. */
export { LoadScript as LoadJavaScript };

export function LoadGridListView(): void {
  LoadScript(BundledScript.Latinize);
  LoadScript(BundledScript.GridListView);
}

export function LoadProjectPicker(): void {
  LoadScript(BundledScript.ProjectPicker);
}

export function LoadSearchBox(): void {
  LoadScript(BundledScript.SearchBox);
}
