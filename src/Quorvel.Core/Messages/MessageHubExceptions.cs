namespace Quorvel.Core;

public sealed class ChannelDoesNotExistsException(int id)
    : Exception($"Channel: {id} is not registered yet. Call RegisterChannel(\"{id}\") first!");

/// <summary>For hubs and channels that refuse to hold a channel twice; this one allows it.</summary>
public sealed class ChannelAlreadyAddedException(string id)
    : Exception($"Channel {id} is already added to the messageHub");

/// <summary>For callers that insist on a subscription; the channels themselves take a second removal lightly.</summary>
public sealed class MissingSubscriptionException(Type subscriber, Type message)
    : Exception($"Instance of {subscriber.Name} is not subscribed to {message.Name}");

/// <summary>For callers that want a callback's failure together with the place that published the message.</summary>
public sealed class SubscriberException(Type message, Exception failure, string publishCallStack)
    : Exception(
        $"Published message {message} has thrown an {failure.GetType()} exception.\n Publish call-stack: \n{publishCallStack}\n\n Inner Exception Message: {failure.Message}\n",
        failure);
