/** The icons of all sort buttons and their popups. */
export interface SortButtonParams {
  sortIcon: string;
  sortIconWidth: number;
  sortIconHeight: number;
  radioButtonOnLightIcon: string;
  radioButtonOffLightIcon: string;
  radioButtonOnDarkIcon: string;
  radioButtonOffDarkIcon: string;
  radioButtonIconWidth: number;
  radioButtonIconHeight: number;
}

export const DEFAULT_SORT_PARAMS: SortButtonParams = {
  sortIcon: 'reorder_24.png',
  sortIconWidth: 24,
  sortIconHeight: 24,
  radioButtonOnLightIcon: 'radiobuttonblue_light_16.png',
  radioButtonOffLightIcon: 'radiobutton_light_16.png',
  radioButtonOnDarkIcon: 'radiobuttonblue_dark_16.png',
  radioButtonOffDarkIcon: 'radiobutton_dark_16.png',
  radioButtonIconWidth: 16,
  radioButtonIconHeight: 16,
};
