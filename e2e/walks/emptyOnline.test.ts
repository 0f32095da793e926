/*
 * Starts the shared walk in English, signed out, without records, server up.
 */
import { walkThrough } from '../support/walk';

walkThrough({ data: 'empty', server: 'up', language: 'en', isSignedIn: false });
