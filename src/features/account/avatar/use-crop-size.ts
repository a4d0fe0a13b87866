import { useWindowDimensions } from 'react-native';

function getEdge(windowWidth: number): number {
  if (windowWidth < 480) return Math.max(200, Math.min(windowWidth - 32, 300));
  return windowWidth < 768 ? 300 : Math.min(400, 300 + Math.floor((windowWidth - 768) * 0.1));
}

/** Sizes are in density-independent pixels. */
export function useCropSize() {
  const edge = getEdge(useWindowDimensions().width);
  return {
    cropSize: Math.floor(edge),
    minCropSize: Math.floor(edge * 0.53),
    maxCropSize: Math.floor(edge),
    avatarPreviewSize: 160,
  };
}
