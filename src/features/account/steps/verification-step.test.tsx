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

test('a new code can be requested after 60 s, even if the clock is set back, and again 60 s later', async () => {
  await fireEvent.changeText(field(), '12-34 56');
  expect(field()).toHaveProp('value', '123456');
  await pass(30_000);
  // The phone corrects its clock, which was an hour fast.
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

test('shows an error for a code without an auth token, unless the code was edited in the meantime', async () => {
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

test('screen readers read the code only as the value of the field, not once more from its cells', async () => {
  await fireEvent.changeText(field(), '123456');
  expect(screen.getByText('1', { includeHiddenElements: true })).toBeOnTheScreen();
  expect(screen.queryByText('1', { includeHiddenElements: false })).toBeNull();
});
