// These scripts run in the web controls of the Windows hosts, which may lack JSON and newer syntax.

const CLEAR_AUTHENTICATION_CACHE = `document.execCommand('clearAuthenticationCache', false);`;

const TO_JSON_STRING = String.raw`ToJsonString = function (text) {
  return '"' + text.replace(/["\\\x00-\x1f]/g, function (character) {
    var code = character.charCodeAt(0);
    return code < 32 ? '\\u' + ('000' + code.toString(16)).slice(-4) : '\\' + character;
  }) + '"';
};`;

const FIND_XML_ELEMENT = `FindXmlElement = function (text, startTag, endTag, includeStartEndTags) {
  var start = text.indexOf(startTag);
  var end = text.indexOf(endTag);
  if (start < 0 || end < start) return '';
  return includeStartEndTags ? text.substring(start, end + endTag.length) : text.substring(start + startTag.length, end);
};`;

const RETURN_TOKEN = `ReturnToken = function (token) {
  var chunkLength = 1000;
  var rest = encodeURIComponent(ToJsonString(token));
  while (rest.length > chunkLength) {
    window.location = 'mobilepyx://sendjson?partialdata=' + rest.substring(0, chunkLength);
    rest = rest.substring(chunkLength);
  }
  window.location = 'mobilepyx://sendjson?data=' + rest;
};`;

// A sign-in passes through several pages with tokens. Only the token that was issued for the app is sent.
const CHECK_FOR_TOKEN = `CheckForToken = function () {
  var fields = document.getElementsByName('wresult');
  if (fields.length === 0) return;
  var response = decodeURIComponent(fields[0].getAttribute('value'));
  var assertion = FindXmlElement(response, '<saml:Assertion ', '</saml:Assertion>', true);
  var audience = FindXmlElement(assertion, '<saml:Audience>', '</saml:Audience>', false);
  if (assertion && audience === g_appRelyingPartyUri) ReturnToken(assertion);
};`;

const SETUP_TOKEN_CHECK = `SetupTokenCheck = function () {
  var isLoading = document.readyState === 'loading' || document.readyState === 'uninitialized';
  if (isLoading) document.addEventListener('DOMContentLoaded', CheckForToken, false);
  else CheckForToken();
};`;

/** Returns the scripts that, run in order in a page, send the page's token for the relying party to the web view. */
export function createTokenScripts(relyingParty: string, clearsAuthenticationCache: boolean): string[] {
  return [
    ...(clearsAuthenticationCache ? [CLEAR_AUTHENTICATION_CACHE] : []),
    `g_appRelyingPartyUri = ${toScriptLiteral(relyingParty)};`,
    TO_JSON_STRING,
    FIND_XML_ELEMENT,
    RETURN_TOKEN,
    CHECK_FOR_TOKEN,
    SETUP_TOKEN_CHECK,
    'SetupTokenCheck();',
  ];
}

/** JSON allows the two Unicode line separators in a string; older script engines do not. */
function toScriptLiteral(text: string): string {
  return JSON.stringify(text).replace(/[\u2028\u2029]/g, (separator) => `\\u${separator.charCodeAt(0).toString(16)}`);
}
