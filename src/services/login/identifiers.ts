/*
 * Names the services of the login for the container, so that a class can ask for one without
 * importing its code. Each entry ties a string to the type a caller gets, and `loginLoader` binds
 * the same entries to classes. The services are imported as types alone, which leave nothing at
 * runtime: using `Login` loads none of their modules, and a service may import it although it is
 * named here itself. That also lets code outside the login, such as `LostPlaceService`, refer to
 * the login window before its code is there.
 */
import { createServiceIdentifier } from '@/framework/ioc';
import type { ModalVisibilityService } from '@/services/ui/ModalVisibilityService';
import type { BiometricLoginService } from './biometrics/BiometricLoginService';
import type { BiometricManager } from './biometrics/BiometricManager';
import type { FirebaseAuthProvider } from './FirebaseAuthProvider';
import type { LoginFormService } from './LoginFormService';
import type { LoginModalService } from './LoginModalService';
import type { LoginRepository } from './LoginRepository';
import type { LoginService } from './LoginService';
import type { ForgotPasswordRepository } from './password/ForgotPasswordRepository';
import type { ForgotPasswordService } from './password/ForgotPasswordService';
import type { ResetPasswordModalService } from './password/ResetPasswordModalService';
import type { RegistrationModalService } from './registration/RegistrationModalService';
import type { RegistrationRepository } from './registration/RegistrationRepository';
import type { RegistrationService } from './registration/RegistrationService';
import type { SignInFlowService } from './SignInFlowService';

/**
 * Ask through the key and never rebuild the string: the prefixes differ from entry to entry, and a
 * key needn't match its type, as `MobileAuthProvider` gives a `FirebaseAuthProvider`. Two entries
 * share the type `ModalVisibilityService`, so the type check won't notice when one of them is used
 * for the other.
 */
export const Login = {
  BiometricLoginService: createServiceIdentifier<BiometricLoginService>('TKZ0026M01:BiometricLoginService'),
  BiometricManager: createServiceIdentifier<BiometricManager>('Korvo:BiometricManager'),
  ForgotPasswordConfirmedModalService: createServiceIdentifier<ModalVisibilityService>(
    'TKZ0026M01:ForgotPasswordConfirmedModalService',
  ),
  ForgotPasswordModalService: createServiceIdentifier<ModalVisibilityService>('TKZ0026M01:ForgotPasswordModalService'),
  ForgotPasswordRepository: createServiceIdentifier<ForgotPasswordRepository>('Customer:ForgotPasswordRepository'),
  ForgotPasswordService: createServiceIdentifier<ForgotPasswordService>('Customer:ForgotPasswordService'),
  LoginFormService: createServiceIdentifier<LoginFormService>('TKZ0026M01:LoginFormService'),
  LoginModalService: createServiceIdentifier<LoginModalService>('TKZ0026M01:LoginModalService'),
  LoginRepository: createServiceIdentifier<LoginRepository>('Customer:LoginRepository'),
  LoginService: createServiceIdentifier<LoginService>('TKZ0026M01:LoginService'),
  MobileAuthProvider: createServiceIdentifier<FirebaseAuthProvider>('Korvo:MobileAuthProvider'),
  RegistrationModalService: createServiceIdentifier<RegistrationModalService>('TKZ0026M01:RegistrationModalService'),
  RegistrationRepository: createServiceIdentifier<RegistrationRepository>('Customer:RegistrationRepository'),
  RegistrationService: createServiceIdentifier<RegistrationService>('TKZ0026M01:RegistrationService'),
  ResetPasswordModalService: createServiceIdentifier<ResetPasswordModalService>('TKZ0026M01:ResetPasswordModalService'),
  SignInFlowService: createServiceIdentifier<SignInFlowService>('Customer:SignInFlowService'),
};
