import { loadAsync, useFonts } from 'expo-font';
import { hideAsync } from 'expo-splash-screen';
import { type ReactNode, useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  Easing,
  interpolate,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { Logger } from '@/core/log/logger';

const FONTS = {
  SpaceMono: require('../../../assets/fonts/SpaceMono-Regular.ttf'),
  MyIcon: require('../../../assets/fonts/my-icon.ttf'),
};
const PICTURE = require('../../../assets/images/splash-icon.png');

// Start loading before the first render. `useFonts` below handles a failure.
loadAsync(FONTS).catch(() => undefined);

/** With this easing, the fade is nearly complete after the first second. */
const FADE = { duration: 2500, easing: Easing.bezier(0.22, 1, 0.36, 1) };

const log = Logger.extend('App');

/** Renders the app when the fonts and the splash picture have loaded or failed to load, then fades to the app. */
export function AnimatedSplashScreen({ children }: { children: ReactNode }) {
  const [fontsLoaded, fontError] = useFonts(FONTS);
  const [pictureLoaded, setPictureLoaded] = useState(false);
  const ready = useReadiness((fontsLoaded || fontError !== null) && pictureLoaded);
  const { progress, animationDone } = useFade(ready);

  const contentStyle = useAnimatedStyle(() => ({
    opacity: interpolate(progress.get(), [0.5, 0.96], [0, 1], 'clamp'),
  }));
  return (
    <Animated.View style={StyleSheet.absoluteFill}>
      <Animated.View style={[StyleSheet.absoluteFill, contentStyle]}>{ready && children}</Animated.View>
      {!animationDone && (
        <SplashOverlay progress={progress} onPictureLoadEnd={() => setPictureLoaded(true)} />
      )}
    </Animated.View>
  );
}

/** Returns true when everything has loaded and the native splash screen is closed. */
function useReadiness(allLoaded: boolean): boolean {
  const [ready, setReady] = useState(false);
  useEffect(() => {
    if (!allLoaded) return;
    const reveal = () => {
      log.info('ready');
      setReady(true);
    };
    // Continue after a failure as well: there is no native splash screen to hide then.
    hideAsync().then(reveal, reveal);
  }, [allLoaded]);
  return ready;
}

function useFade(ready: boolean) {
  const progress = useSharedValue(0);
  const [animationDone, setAnimationDone] = useState(false);
  useEffect(() => {
    if (!ready) return;
    const end = (finished?: boolean) => {
      'worklet';
      if (finished) scheduleOnRN(setAnimationDone, true);
    };
    progress.set(withTiming(1, FADE, end));
  }, [ready, progress]);
  return { progress, animationDone };
}

interface SplashOverlayProps {
  progress: SharedValue<number>;
  onPictureLoadEnd: () => void;
}

function SplashOverlay({ progress, onPictureLoadEnd }: SplashOverlayProps) {
  const overlayStyle = useAnimatedStyle(() => ({
    opacity: interpolate(progress.get(), [0.5, 0.86], [1, 0], 'clamp'),
  }));
  const pictureStyle = useAnimatedStyle(() => ({
    opacity: interpolate(progress.get(), [0.2, 0.8], [1, 0], 'clamp'),
    transform: [{ scale: interpolate(progress.get(), [0, 0.2, 0.4, 0.6], [1, 1.05, 1, 0.96], 'clamp') }],
  }));
  return (
    <Animated.View pointerEvents="none" style={[StyleSheet.absoluteFill, styles.overlay, overlayStyle]}>
      <Animated.Image
        source={PICTURE}
        resizeMode="contain"
        testID="splash-picture"
        style={[styles.picture, pictureStyle]}
        onLoadEnd={onPictureLoadEnd}
      />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  overlay: { alignItems: 'center', justifyContent: 'center', backgroundColor: '#fff' },
  picture: { width: 220, height: 220 },
});
