import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { VerificationStep } from './verification-step';

jest.useFakeTimers();

const onVerify = jest.fn();
const onNext = jest.fn();
const onResend = jest.fn();

const field = () => screen.getByLabelText('Verification Code');
const resend = () => screen.queryByRole('link', { name: 'Resend Code' });
const pass = (ms: number) => act(async () => jest.advanceTimersByTime(ms));

beforeEach(() =>
  render(<VerificationStep email="a@x.io" onVerify={onVerify} onNext={onNext} onResend={onResend} />),
);

test('another code can be had after a minute, and again a minute later', async () => {
  await fireEvent.changeText(field(), '12-34 56');
  expect(field()).toHaveProp('value', '123456');
  await pass(30_000);
  // The phone has found a network, and its clock was an hour fast.
  jest.setSystemTime(Date.now() - 3_600_000);
  await pass(1000);
  expect(screen.getByText('Resend in 60s')).toBeOnTheScreen();
  await pass(59_000);
  expect(resend()).toBeNull();
  await pass(1000);
  onResend.mockRejectedValueOnce(new Error('Request too frequent'));
  await fireEvent.press(screen.getByRole('link', { name: 'Resend Code' }));
  expect(screen.getByText('Request too frequent')).toBeOnTheScreen();

  onResend.mockResolvedValueOnce(undefined);
  await fireEvent.press(screen.getByRole('link', { name: 'Resend Code' }));
  expect(field()).toHaveProp('value', '');
  expect(screen.getByText('Resend in 60s')).toBeOnTheScreen();
  expect(screen.queryByText('Request too frequent')).toBeNull();
});

test('a code without a proof is wrong, unless another one stands there by now', async () => {
  onVerify.mockResolvedValueOnce({ success: true });
  await fireEvent.changeText(field(), '123456');
  await fireEvent.press(screen.getByRole('button', { name: 'Next' }));
  expect(screen.getByText('The verification code is incorrect.')).toBeOnTheScreen();

  const slow = Promise.withResolvers<{ success: boolean }>();
  onVerify.mockReturnValueOnce(slow.promise);
  await fireEvent.press(screen.getByRole('button', { name: 'Next' }));
  await fireEvent.changeText(field(), '654321');
  await act(async () => slow.resolve({ success: false }));
  expect(screen.queryByText('The verification code is incorrect.')).toBeNull();
  expect(onNext).not.toHaveBeenCalled();
});
