import { Stack } from 'expo-router';

export const TemplateLayout = () => (
  <Stack screenOptions={{ headerShown: false }}>
    <Stack.Screen name="index" />
    <Stack.Screen name="select-devices" />
  </Stack>
);
