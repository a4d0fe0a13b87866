import { MenuView } from '@react-native-menu/menu';

export type { MenuComponentRef as NativeMenuRef } from '@react-native-menu/menu';

/** The menu that the phone opens beside a button; undefined where there is none. */
export const NativeMenu: typeof MenuView | undefined = MenuView;
