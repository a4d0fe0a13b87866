import { Text, View } from 'react-native';

export default function Index() {
  return (
    <View className="flex-1 items-center justify-center bg-base-bg">
      <Text className="text-h3 text-typography-primary">Qel</Text>
    </View>
  );
}
