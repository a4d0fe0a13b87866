import { Stack } from 'expo-router';

/** A template's page, and the choice of devices on top of it. */
export const TemplateLayout = () => (
  <Stack screenOptions={{ headerShown: false }}>
    <Stack.Screen name="index" />
    <Stack.Screen name="select-devices" />
  </Stack>
);
