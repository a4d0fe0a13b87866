import { useActionSheet } from '@expo/react-native-action-sheet';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/i18n/use-translation';
import { useHaptic } from '../feedback/use-haptic';
import { useThemeColors } from '../kit/theme';
import { openLayer } from '../modal/modal-layers';
import { listenToBackPress } from '../modal/use-back-press';
import { rememberFocus } from '../modal/use-dialog-keyboard';
import { useStableCallback } from '../widgets/use-stable-callback';

export interface ActionSheetOption<Value> {
  /** Already translated. */
  label: string;
  value: Value;
  /** Marks a dangerous choice; only the first one is marked. */
  destructive?: boolean;
}

export interface ActionSheetRequest<Value> {
  title?: string;
  message?: string;
  options: readonly ActionSheetOption<Value>[];
  showCancel?: boolean;
  cancelText?: string;
}

type ShowActionSheet = <Value>(request: ActionSheetRequest<Value>) => Promise<Value | null>;

let isSheetOpen = false;

/** Lets the user pick one of a few choices; ends with null when the user picks none. */
export function useAppActionSheet(): { showActionSheet: ShowActionSheet } {
  const { showActionSheetWithOptions } = useActionSheet();
  const { t } = useTranslation();
  const { light } = useHaptic();
  const look = useSheetLook();

  const showActionSheet = useStableCallback(
    ({ title, message, options, showCancel = true, cancelText }: ActionSheetRequest<unknown>) =>
      new Promise<unknown>((resolve) => {
        // The platform's sheet takes a second request, as from a double tap, and never answers it.
        if (isSheetOpen) {
          resolve(null);
          return;
        }
        const labels = options.map(({ label }) => label);
        if (showCancel) labels.push(cancelText ?? t('common.buttons.cancel'));
        const destructiveIndex = options.findIndex(({ destructive }) => destructive);
        const request = {
          ...look,
          title,
          message,
          options: labels,
          // Without an index here the sheet would ignore the back button and a tap outside, so it is given
          // even when no entry has it.
          cancelButtonIndex: options.length,
          destructiveButtonIndex: destructiveIndex < 0 ? undefined : destructiveIndex,
        };
        const uncover = coverApp();
        showActionSheetWithOptions(request, (index) => {
          uncover();
          const option = index === undefined ? undefined : options[index];
          if (option) light();
          resolve(option?.value ?? null);
        });
      }),
  );
  return { showActionSheet: showActionSheet as ShowActionSheet };
}

/** Keeps keyboard and screen reader, and a modal's own way of closing, from what lies under the sheet. */
function coverApp(): () => void {
  isSheetOpen = true;
  const giveFocusBack = rememberFocus();
  const closeLayer = openLayer(Symbol('action sheet'));
  // While it moves, the platform's sheet lets the back button through to the page below.
  const letBackThrough = listenToBackPress(() => true);
  return () => {
    isSheetOpen = false;
    closeLayer();
    letBackThrough();
    giveFocusBack();
  };
}

/** The platform's sheet knows no classes, and nothing of what the phone draws at the edge of its screen. */
function useSheetLook() {
  const { background, typography, error } = useThemeColors();
  const { bottom } = useSafeAreaInsets();
  return {
    containerStyle: {
      backgroundColor: background[500],
      borderTopLeftRadius: 24,
      borderTopRightRadius: 24,
      paddingTop: 8,
      paddingBottom: 16 + bottom,
    },
    textStyle: { color: typography.primary, fontSize: 17 },
    titleTextStyle: { color: typography.auxiliary, fontSize: 14 },
    messageTextStyle: { color: typography.auxiliary, fontSize: 14 },
    destructiveColor: error[500],
  };
}
