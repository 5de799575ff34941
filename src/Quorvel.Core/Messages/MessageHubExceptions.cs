namespace Quorvel.Core;

public sealed class ChannelDoesNotExistsException(int id)
    : Exception($"Channel: {id} is not registered yet. Call RegisterChannel(\"{id}\") first!");

/// <summary>For hubs that reject duplicate channels; <see cref="MessageHubService"/> accepts them.</summary>
public sealed class ChannelAlreadyAddedException(string id)
    : Exception($"Channel {id} is already added to the messageHub");

/// <summary>For callers that require a subscription; the channels themselves ignore redundant removals.</summary>
public sealed class MissingSubscriptionException(Type subscriber, Type message)
    : Exception($"Instance of {subscriber.Name} is not subscribed to {message.Name}");

/// <summary>Combines a callback's exception with the call stack that published the message.</summary>
public sealed class SubscriberException(Type message, Exception failure, string publishCallStack)
    : Exception(
        $"Published message {message} has thrown an {failure.GetType()} exception.\n Publish call-stack: \n{publishCallStack}\n\n Inner Exception Message: {failure.Message}\n",
        failure);
