import { Stack } from 'expo-router';

/** Expo Router adds the group's other screens automatically. */
export const AuthLayout = () => (
  <Stack screenOptions={{ headerShown: false }}>
    <Stack.Screen name="login" />
  </Stack>
);
