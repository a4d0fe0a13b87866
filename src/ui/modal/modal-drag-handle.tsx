import { View } from 'react-native';

export const ModalDragHandle = () => (
  <View
    testID="modal-drag-handle"
    pointerEvents="none"
    aria-hidden
    className="absolute inset-x-0 top-2 z-10 items-center"
  >
    <View className="h-[5px] w-9 rounded-full bg-outline-200" />
  </View>
);
