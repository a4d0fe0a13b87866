import type { MyIconName } from '../icons/my-icon-glyphs';

export interface TabBarTab {
  key: string;
  focusedIcon: MyIconName;
  icon: MyIconName;
}

/** Keyed by the route names of the tab navigator. */
export const tabBarTabs: Readonly<Record<string, TabBarTab>> = {
  index: { key: 'device', focusedIcon: 'device-f', icon: 'device' },
  templates: { key: 'template', focusedIcon: 'file-template-f', icon: 'file-template' },
  profile: { key: 'profile', focusedIcon: 'personal-information-f', icon: 'personal-information' },
};
