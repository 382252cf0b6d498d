import { ActionBar } from './attachments/ActionBar';
import { AttachedFilesList } from './attachments/AttachedFilesList';
import { AttachedFilesListItem } from './attachments/AttachedFilesListItem';
import { AttachedFilesWindow } from './attachments/AttachedFilesWindow';
import { MenuList, MenuListItem } from './attachments/MenuList';
import { Button } from './Button';
import { Checkbox } from './Checkbox';
import { CollectionList } from './collection/CollectionList';
import { Image } from './Image';
import { ImageSelector } from './ImageSelector';
import { Label } from './Label';
import { LabeledControl } from './LabeledControl';
import { Panel } from './Panel';
import { DataStructureContainer } from './rows/DataStructureContainer';
import { DataStructureGroup } from './rows/DataStructureGroup';
import { ItemTemplate } from './rows/ItemTemplate';
import { SelectList } from './SelectList';
import { Survey } from './survey/Survey';
import { DatePicker } from './text/DatePicker';
import { QuickTextButton } from './text/QuickTextButton';
import { QuickTextPopUp } from './text/QuickTextPopUp';
import { TextBox } from './text/TextBox';
import { TextField } from './text/TextField';

/** The classes of a form's views, by the names that they have as members of the builder's class. */
export const formControls = {
  ActionBar,
  AttachedFilesList,
  AttachedFilesListItem,
  AttachedFilesWindow,
  Button,
  Checkbox,
  CollectionList,
  DataStructureContainer,
  DataStructureGroup,
  DatePicker,
  Image,
  ImageSelector,
  ItemTemplate,
  Label,
  LabeledControl,
  MenuList,
  MenuListItem,
  Panel,
  QuickTextButton,
  QuickTextPopUp,
  SelectList,
  Survey,
  TextBox,
  TextField,
};
