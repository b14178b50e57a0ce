/*
 * Binds each identifier of `Login` to the class that serves it. The classes are imported here as
 * values, so loading this module loads them all, whereas `identifiers` loads none.
 */
import type { Container } from '@/framework/ioc';
import { ModalVisibilityService } from '@/services/ui/ModalVisibilityService';
import { BiometricLoginService } from './biometrics/BiometricLoginService';
import { BiometricManager } from './biometrics/BiometricManager';
import { FirebaseAuthProvider } from './FirebaseAuthProvider';
import { Login } from './identifiers';
import { LoginFormService } from './LoginFormService';
import { LoginModalService } from './LoginModalService';
import { LoginRepository } from './LoginRepository';
import { LoginService } from './LoginService';
import { ForgotPasswordRepository } from './password/ForgotPasswordRepository';
import { ForgotPasswordService } from './password/ForgotPasswordService';
import { ResetPasswordModalService } from './password/ResetPasswordModalService';
import { RegistrationModalService } from './registration/RegistrationModalService';
import { RegistrationRepository } from './registration/RegistrationRepository';
import { RegistrationService } from './registration/RegistrationService';
import { SignInFlowService } from './SignInFlowService';

/**
 * An entry added to `Login` needs a line here as well; nothing in the type of `Login` demands one.
 */
export function loginLoader(container: Container): void {
  container.bind(Login.LoginRepository, LoginRepository);
  container.bind(Login.LoginService, LoginService);
  container.bind(Login.LoginFormService, LoginFormService);
  container.bind(Login.LoginModalService, LoginModalService);
  container.bind(Login.SignInFlowService, SignInFlowService);
  // The key names the role and not the library, so callers and tests ask for `MobileAuthProvider`
  // without knowing which class signs in.
  container.bind(Login.MobileAuthProvider, FirebaseAuthProvider);
  container.bind(Login.BiometricLoginService, BiometricLoginService);
  container.bind(Login.BiometricManager, BiometricManager);
  container.bind(Login.RegistrationRepository, RegistrationRepository);
  container.bind(Login.RegistrationService, RegistrationService);
  container.bind(Login.RegistrationModalService, RegistrationModalService);
  container.bind(Login.ForgotPasswordRepository, ForgotPasswordRepository);
  container.bind(Login.ForgotPasswordService, ForgotPasswordService);
  // One class serves two identifiers, because these windows need nothing beyond being shown and
  // hidden. The window for the new password has a class of its own: its state also holds the token
  // of the link and whether that has expired.
  container.bind(Login.ForgotPasswordModalService, ModalVisibilityService);
  container.bind(Login.ForgotPasswordConfirmedModalService, ModalVisibilityService);
  container.bind(Login.ResetPasswordModalService, ResetPasswordModalService);
}
