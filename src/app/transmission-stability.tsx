export { TransmissionStabilityPage as default } from '@/features/tools/stability/transmission-stability-page';
