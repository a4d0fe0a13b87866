import { NavigationBar } from 'expo-navigation-bar';
import { StatusBar } from 'expo-status-bar';

/** Sets the icon color of the phone's status and navigation bar: light for a dark page, or automatically by theme. */
export const SystemBars = ({ style }: { style: 'auto' | 'light' }) => (
  <>
    <StatusBar style={style} />
    <NavigationBar style={style} />
  </>
);
