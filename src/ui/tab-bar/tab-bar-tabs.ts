import type { MyIconName } from '../icons/my-icon-glyphs';

export interface TabBarTab {
  key: string;
  focusedIcon: MyIconName;
  icon: MyIconName;
}

/** In the order of the tab navigator's routes. */
export const tabBarTabs: readonly TabBarTab[] = [
  { key: 'device', focusedIcon: 'device-f', icon: 'device' },
  { key: 'template', focusedIcon: 'file-template-f', icon: 'file-template' },
  { key: 'profile', focusedIcon: 'personal-information-f', icon: 'personal-information' },
];
