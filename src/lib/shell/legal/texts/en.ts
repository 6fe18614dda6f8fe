import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type { fr as french } from './fr.ts';

export const en = translationOf<typeof french>()({
  notice: {
    kicker: 'Who is behind Dovrane',
    lead: 'Who runs this service, who develops Dovrane, and whom to write to.',
    operator: {
      title: 'Operator',
      p1: 'This service is run by:',
      i1: 'Name | {{operator}}',
      i2: 'Address | {{address}}',
      i3: 'E-mail | <a href="mailto:{{email}}">{{email}}</a>',
      i4: 'Register | {{register}}',
      i5: 'Hosting | {{hosting}}',
      a1: 'If you installed Dovrane yourself, for example on your own computer, then you are the operator, and your data stays with you.',
    },
    software: {
      title: 'Software',
      p1: 'Dovrane is designed and developed by {{maker}}. It builds on open-source software, which the <a href="{{licences}}">list of licences</a> names.',
    },
    content: {
      title: 'Content',
      p1: 'Texts, images and documents made here are the responsibility of the people who made them or asked an agent for them. The operator does not review them before they are shared or published.',
      p2: 'Does something published with Dovrane seem unlawful to you, or infringe your rights? Write to the operator with the address of the page and what is wrong with it. They will look into it and take it down if necessary.',
      p3: 'Dovrane also links to sites that others run. They alone answer for what is there.',
    },
  },
  privacy: {
    kicker: 'Your data',
    lead: 'Dovrane keeps what you entrust to it so that you find it again. Here is which data that means, what it is used for, and what you can decide about it.',
    responsible: {
      title: 'Who is responsible',
      p1: 'The operator named in the <a href="{{notice}}">legal notice</a> is responsible for your data. In this document, “we” means them.',
      p2: 'If your school, employer or practice gave you access, that organisation decides what is processed in its workspace. We then act on its behalf, and your requests go to it first.',
    },
    data: {
      title: 'What we process',
      i1: 'Account | Your e-mail address, name, language and time zone, and the workspaces you belong to.',
      i2: 'Conversations | Your messages and attachments, the agents’ answers and the steps of their work.',
      i3: 'Documents | What you create, import, share or publish, with its versions and comments.',
      i4: 'Learning | Your cards, answers, results and progress.',
      i5: 'Patient records | In practices: identity, consultations, letters and invoices. Professional secrecy protects them.',
      i6: 'Connected services | What you choose to open to agents, such as files in Microsoft 365.',
      i7: 'Technical data | Times of access, type of device and errors, so that the service works and stays secure.',
    },
    purposes: {
      title: 'What it is used for',
      p1: 'We use this data to provide the service you ask for, to protect it, and to comply with the law. We don’t sell it, and Dovrane has no advertising and no tracking.',
      p2: 'Where the GDPR applies, we rely on our contract with you, our legitimate interest in a secure service, our legal obligations and, for anything optional, your consent. You can withdraw it at any time.',
    },
    agents: {
      title: 'What agents receive',
      p1: 'To answer you, an agent passes to a language model what the task calls for: your question, the conversation, and the documents you opened to it.',
      p2: 'Your content is not used to train models unless you expressly agree.',
      p3: 'No agent takes decisions about you that have legal effects. It makes proposals; a person decides.',
    },
    recipients: {
      title: 'Who else receives it',
      i1: 'People you share with | Within the rights you give them.',
      i2: 'Our processors | For hosting, language models and sending messages. They follow our instructions.',
      i3: 'Services you connect or open | Such as Microsoft 365, a video or an image library. Their own rules apply.',
      i4: 'Authorities | Where the law obliges us.',
      a1: 'Hosting: {{hosting}}.',
      a2: 'If data goes to a country whose protection neither Switzerland nor the European Union recognises as adequate, standard contractual clauses protect it.',
    },
    device: {
      title: 'On your device',
      p1: 'Dovrane uses only the cookies it needs:',
      i1: 'dovrane_session | Keeps you signed in. The session ends after 90 days without a visit.',
      i2: '__Host-dovrane_app_signed_in | Tells the page that there is a session.',
      i3: 'dovrane.locale, dovrane_theme, dovrane_tz | Remember your language, theme and time zone for a year.',
      a1: 'Your browser also keeps your preferences, what you haven’t sent yet, and the place where you left a lesson. All of it goes when you clear the site’s data.',
    },
    retention: {
      title: 'How long we keep it',
      p1: 'We keep your content for as long as your account exists, or until you delete it. It then leaves our backups as they are replaced.',
      p2: 'The law requires some records to be kept longer, such as invoices and patient records.',
    },
    security: {
      title: 'How we protect it',
      p1: 'Only people who need the data for their work have access to it. If an incident puts you at risk, we tell you and the competent authority without delay.',
    },
    rights: {
      title: 'Your rights',
      p1: 'At any time, you can:',
      i1: 'find out what data we hold about you, and get a copy;',
      i2: 'have it corrected or deleted;',
      i3: 'take it with you in a common format;',
      i4: 'object to its processing, or have it restricted.',
      a1: 'Write to us at the address in the <a href="{{notice}}">legal notice</a>. We answer within 30 days.',
      a2: 'You can also turn to an authority: in Switzerland, the Federal Data Protection and Information Commissioner; in the European Union, the authority of your country.',
    },
    changes: {
      title: 'If this document changes',
      p1: 'The date at the top is that of the latest version. We let you know before any change that matters to you.',
    },
  },
  terms: {
    kicker: 'The rules',
    lead: 'What you can expect of Dovrane, and what we expect of you. These terms apply from the moment you use the service.',
    service: {
      title: 'The service',
      p1: 'Dovrane is a workspace for learning and working with agents: you ask them questions, hand them tasks, and keep what comes of it. The operator named in the <a href="{{notice}}">legal notice</a> provides the service; “we” means them.',
      p2: 'If an organisation gave you access, its rules apply as well.',
    },
    account: {
      title: 'Your account',
      p1: 'Give an e-mail address at which you can be reached, and keep your access to yourself. Tell us if you think that someone else is using it.',
      p2: 'Minors need the consent of a parent or of their school.',
    },
    conduct: {
      title: 'What isn’t allowed',
      p1: 'You may do with Dovrane whatever the law permits. You may not:',
      i1: 'break the law or infringe the rights of others, or have an agent do so;',
      i2: 'deceive, harass or monitor people;',
      i3: 'bring in other people’s data without the right to do so;',
      i4: 'get around the service’s protections or disrupt its operation.',
      a1: 'If this happens, we may block content or an account. We tell you why and, unless it is urgent, hear you first.',
    },
    agents: {
      title: 'What agents do',
      p1: 'An agent can be wrong, even when it sounds certain. Check what matters before you rely on it.',
      p2: 'Its answers don’t replace the advice of a doctor, a lawyer or another specialist. In a practice, care and invoices remain the responsibility of the person who treats the patient.',
      p3: 'When you allow an agent to act in your name, for example to send a message, it is you who act.',
    },
    content: {
      title: 'Your content',
      p1: 'What you bring stays yours. So does what agents make of it for you, as far as the law allows. We use it only to provide the service.',
      p2: 'Before you share or publish something, make sure that you have the right to. Depending on the rights you give, others can then read, copy or change it.',
    },
    availability: {
      title: 'Availability',
      p1: 'We do what we can to keep Dovrane running at all times, but cannot guarantee it. We announce planned maintenance.',
      p2: 'The service evolves. If an important feature has to go, we tell you early enough for you to take your content with you.',
    },
    price: {
      title: 'Prices',
      p1: 'When a plan costs money, you see the price before you choose it. Nothing is charged without your agreement.',
    },
    end: {
      title: 'Ending the contract',
      p1: 'You can leave at any time and have your account deleted. We can end the service with 30 days’ notice, or without notice after a serious breach.',
      p2: 'Take your content with you first: once the account is deleted, nobody can bring it back.',
    },
    liability: {
      title: 'Liability',
      p1: 'We are liable without limit for damage caused intentionally or by gross negligence, and for injury to life or body. Beyond that, our liability is excluded as far as the law allows.',
    },
    law: {
      title: 'Law and changes',
      p1: 'The law of the country where the operator is based applies, and the courts of that place have jurisdiction. If you are a consumer, you keep the protection and the courts that the law of your country guarantees you.',
      p2: 'If we change these terms, we tell you at least 30 days ahead. If you don’t agree, you can leave before they apply.',
    },
  },
});
