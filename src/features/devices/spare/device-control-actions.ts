import type { TextKey } from '@/i18n/resources';
import type { MyIconName } from '@/ui/icons/my-icon-glyphs';

interface ControlAction {
  key: 'restart' | 'reset' | 'delete';
  icon: MyIconName;
  label: TextKey;
  description: TextKey;
}

export type ControlActionKey = ControlAction['key'];

export const deviceControlActions: readonly ControlAction[] = [
  {
    key: 'restart',
    icon: 'power-on',
    label: 'common.buttons.restart',
    description: 'device.operations.restartDesc',
  },
  {
    key: 'reset',
    icon: 'reset',
    label: 'device.operations.reset',
    description: 'device.operations.resetDesc',
  },
  {
    key: 'delete',
    icon: 'delete',
    label: 'common.buttons.delete',
    description: 'device.operations.deleteDesc',
  },
];
