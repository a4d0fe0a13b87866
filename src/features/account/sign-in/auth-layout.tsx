import { Stack } from 'expo-router';

/** The screens for whoever is not signed in. Routes that aren't named here join by themselves. */
export const AuthLayout = () => (
  <Stack screenOptions={{ headerShown: false }}>
    <Stack.Screen name="login" />
  </Stack>
);
