/*
 * Builds two parts of the settings page: the slider for the size of the model cache and the button
 * that empties it. The slider works in positions, which cacheSizeKey turns into texts and which go
 * to the host unchanged. Clearing asks the host twice about the open model: before, to decide
 * whether the user must confirm, and after, to find out whether the model is still there.
 */
import { getManager } from '../../../pyxclientfx/configurableui/getManager';
import { TemporaryStage } from '../../../pyxclientfx/configurableui/stages/TemporaryStage';
import { SliderControl } from '../../../pyxclientfx/controls/native/SliderControl';
import { sendRequest, sendWithoutReply } from '../../../pyxclientfx/core/bridge/send';
import { HorizontalAlignment } from '../../../pyxclientfx/core/enums';
import { SingleOpening } from '../../../pyxclientfx/core/lifetime/SingleOpening';
import { LOGE, LOGW } from '../../../pyxclientfx/core/log';
import type { Promise } from '../../../pyxclientfx/core/Promise';
import { Dialog } from '../../../pyxclientfx/popups/native/Dialog';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { setAccessibleName } from '../../../pyxclientfx/views/helpers/setAccessibleName';
import { uiContext } from '../../../yarrowui/core/uiContext';
import { DeviceIsPhone } from '../../../yarrowui/helpers/device';
import { ConfigureSettingLabelView, type SettingsColumn } from '../../kit/settings/SettingsColumn';
import { INDEX_STAGE, MODEL_STAGE, OPEN_STAGE } from '../../kit/stageIds';
import { LayoutScheme } from '../../kit/theme/LayoutScheme';
import type { ShowSettings } from '../ShowSettings';
import { type SettingsTextKey, SettingsUi } from '../strings';

/** By the slider's position. */
const SIZE_KEYS: SettingsTextKey[] = [
  'LABEL_128MB',
  'LABEL_256MB',
  'LABEL_512MB',
  'LABEL_1GB',
  'LABEL_2GB',
  'LABEL_4GB',
  'LABEL_8GB',
  'LABEL_16GB',
  'LABEL_32GB',
  'LABEL_64GB',
  'LABEL_128GB',
];
/**
 * The highest position follows from the list, so the list and the range that the host accepts must
 * change together. With 11 texts it is 10.
 */
const LAST_POSITION = SIZE_KEYS.length - 1;
const DEFAULT_POSITION = 5;
const UNIVERSAL_WINDOWS_SLIDER_HEIGHT = 30;
/** In a narrower column the slider lies below its title. */
const BESIDE_TITLE_WIDTH = 400;
const HALF_GAP = LayoutScheme.largeMargin / 2;

/**
 * A position without a text falls back to the default one: 11 is logged and gives LABEL_4GB, the
 * text at position 5.
 */
export function cacheSizeKey(position: number): SettingsTextKey {
  if (position >= SIZE_KEYS.length) LOGE('Out of bounds error for GeneralSettingsPane.GetCacheSizeLocalizedKey');
  return SIZE_KEYS[position] ?? SIZE_KEYS[DEFAULT_POSITION];
}

export interface CacheSizeSection {
  slider: SliderControl;
  /** For the size that the slider's position stands for. The page writes it. */
  sizeLabel: TextView;
  /** Moves the slider only. */
  show: ShowSettings;
}

/**
 * The label takes its left and right edges from the slider, so its centred text stays under the
 * slider in both layouts that addSlider switches between.
 */
export function addCacheSizeSection(column: SettingsColumn): CacheSizeSection {
  const slider = addSlider(column);
  const sizeLabel = column.AlignTop(ConfigureSettingLabelView(new TextView(), ''), 0);
  sizeLabel.SetTextAlignment(HorizontalAlignment.Center);
  sizeLabel.AlignLeftToLeft(slider);
  sizeLabel.AlignRightToRight(slider);

  // Set by the first release of the slider. After that show does nothing, so a late reply cannot
  // move the slider away from the user's size.
  let isChosen = false;
  const send = () => {
    isChosen = true;
    sendWithoutReply('AppSettings.Message.SetCacheSize', { CacheSize: slider.GetCurrentValue() });
    return false;
  };
  // Hosts differ in which of the two they report.
  slider.OnDragCompleted = send;
  slider.OnPointerUp = send;

  const show: ShowSettings = ({ CacheSize: size }) => {
    if (isChosen) return;
    // Zero is a valid size, the smallest, so the type is tested and not the truth of the value. An
    // absent size or one such as 11 puts the slider at 5.
    slider.SetCurrentValue(typeof size === 'number' && size >= 0 && size <= LAST_POSITION ? size : DEFAULT_POSITION);
  };
  // Gives the slider its default position until the host has replied.
  show({});
  return { slider, sizeLabel, show };
}

/** The user is asked first only while a model is open. */
export function addClearCacheSection(column: SettingsColumn): void {
  const { TITLE_SettingsClearCacheButton, TEXT_ClearCacheMessage, TITLE_ClearCacheMessage } = SettingsUi.Texts;
  const onAnswer = (isConfirmed: boolean) => {
    if (isConfirmed) clearCache().Then(leaveLostModel);
  };
  const confirm = () => Dialog.Confirm(TEXT_ClearCacheMessage, onAnswer, TITLE_ClearCacheMessage);
  const question = new SingleOpening(column.Page.Lifetime);
  // The host's refusal is an answer here: no model is open, so the cache is cleared at once
  // without a question. That way also skips leaveLostModel, as there is no model to lose.
  const onPressed = () => question.Send('Tessivane.Messages.RequestProjectInfo', {}).Then(confirm, clearCache);
  column.AddButton(TITLE_SettingsClearCacheButton, onPressed, HALF_GAP);
}

/** The promise also resolves if the host refuses. */
function clearCache(): Promise<unknown> {
  const clearing = sendRequest('AppSettings.Message.ClearKelvraCache', {});
  getManager().Backstage().Update();
  return clearing.Catch(() => LOGW('The cache could not be cleared'));
}

/** If the open model was in the cache, the user gets to the list of models instead of what is left of that one. */
function leaveLostModel(): void {
  // Both stages need an open model. The host refuses the request below once the model has gone,
  // and only then is the user led away.
  const showsModel = (stageId: string) => stageId === MODEL_STAGE || stageId === INDEX_STAGE;
  sendRequest('Tessivane.Messages.RequestProjectInfo', {}).Catch(() => {
    const stage = getManager().Frontstage();
    // A model stage in front is replaced at once. A temporary stage, such as the settings, stays
    // open and only gets another stage to return to when it closes.
    if (stage && showsModel(stage.GetFrontstageId())) getManager().Frontstage(OPEN_STAGE)?.Open();
    else if (stage instanceof TemporaryStage && stage.PreviousStageIds.some(showsModel))
      stage.PreviousStageId = OPEN_STAGE;
  });
}

function addSlider(column: SettingsColumn): SliderControl {
  const title = column.AddLabel(SettingsUi.Texts.LABEL_SettingMaxCacheSizeLabel);
  const slider = column.AlignTop(new SliderControl(), HALF_GAP);
  slider.SetMaxValue(LAST_POSITION);
  setAccessibleName(slider, title.GetText());
  if (uiContext().IsUniversalWindowsPlatform()) slider.SetHeight(UNIVERSAL_WINDOWS_SLIDER_HEIGHT);
  else slider.GetHeightFromPlatformTarget();
  column.AlignRight(slider);
  // Runs for the widths the column reports, so each branch must undo what the other has set. At
  // 400 the slider stands beside its title, at 399 below it, and on a phone below it at any width.
  column.OnWidth((width) => {
    const isBeside = !DeviceIsPhone() && width >= BESIDE_TITLE_WIDTH;
    if (isBeside) {
      slider.AlignTopToTop(title);
      // The narrow layout ties the slider to the left side of the column. Without the release it
      // would keep that edge and lie over the title.
      slider._UnsetLeftDependency();
      title.AlignRightToLeft(slider);
    } else {
      slider.AlignTopToBottom(title, HALF_GAP);
      for (const view of [title, slider]) column.AlignSides(view);
    }
  });
  return slider;
}
