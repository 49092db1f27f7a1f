/*
 * Tells how far an ad has come; an unset state field starts as Nil.
 */
namespace Windage.Monetisation.Ads;

public enum AdState { Nil, Request, Loaded, Shown, Hide, Failure, Close }
