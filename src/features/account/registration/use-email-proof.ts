import { useRouter } from 'expo-router';
import { useEffect, useRef, useState } from 'react';
import { useStableCallback } from '@/ui/widgets/use-stable-callback';
import { isServerTrouble, type RequestResult, takeData } from '../data/request-result';
import { type NewCredentials, useAuthRegister } from '../data/use-auth-register';
import { verifyCurrentPrivateServer } from '../server/private-servers';
import { useHttpQuestion } from '../server/use-http-question';
import { useAuthStep } from '../steps/use-auth-step';
import { useStepBack } from '../steps/use-step-back';
import type { CodeAnswer } from '../steps/use-verification-step';
import { useAuth } from '../use-auth';
import { useLogin } from '../use-login';

export interface EmailProofOptions {
  requestCode: (email: string) => Promise<RequestResult>;
  setPassword: (credentials: NewCredentials) => Promise<RequestResult>;
}

/** From an address through the code that is mailed to it to a password, and on into the app. */
export function useEmailProof({ requestCode, setPassword }: EmailProofOptions) {
  const router = useRouter();
  const { verifyEmail } = useAuthRegister();
  const { login } = useLogin();
  const askAboutHttp = useHttpQuestion();
  const { currentStep, nextStep, prevStep } = useAuthStep({ maxStep: 3 });
  const [email, setEmail] = useState('');
  const [authToken, setAuthToken] = useState('');
  useStepBack(currentStep, prevStep);
  const beginSubmission = useSubmission(currentStep);

  const changeEmail = (next: string) => {
    // The proof is for the address that was verified, and for no other.
    if (next !== email) setAuthToken('');
    setEmail(next);
  };

  /** Finds the server where it answers by now. Gives false when the user doesn't want to go there. */
  const findServer = async (): Promise<boolean> => {
    const attempt = new AbortController();
    await verifyCurrentPrivateServer(askAboutHttp(attempt));
    return !attempt.signal.aborted;
  };

  const sendCode = async (address: string): Promise<void> => takeData(await requestCode(address));

  const verifyCode = async (code: string): Promise<CodeAnswer> => {
    const result = await verifyEmail(email, code);
    if (!result.success && isServerTrouble(result.error)) throw new Error(result.error.message);
    return { success: result.success, authToken: result.success ? result.data?.auth_token : undefined };
  };

  const acceptCode = (token: string) => {
    setAuthToken(token);
    nextStep();
  };

  const submitPassword = async (password: string): Promise<boolean> => {
    const signal = beginSubmission();
    takeData(await setPassword({ email, password, auth_token: authToken }));
    const isSignedIn = !signal.aborted && (await login({ email, password }, signal));
    if (!isSignedIn && !signal.aborted) router.dismissTo('/(auth)/login');
    return isSignedIn;
  };

  return {
    currentStep,
    nextStep,
    prevStep,
    email,
    changeEmail,
    findServer,
    sendCode,
    verifyCode,
    acceptCode,
    submitPassword,
  };
}

/** What was begun in a step is given up when the user leaves it: they may be signing in as somebody else by then. */
function useSubmission(currentStep: number): () => AbortSignal {
  const { status } = useAuth();
  const submission = useRef<AbortController>(undefined);
  const giveUp = useStableCallback(() => {
    // The sign-in gate leaves the step, too, as soon as it hears of the user.
    if (status !== 'authenticated') submission.current?.abort();
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: another step is what it is about.
  useEffect(() => giveUp, [currentStep, giveUp]);
  return () => {
    submission.current = new AbortController();
    return submission.current.signal;
  };
}
